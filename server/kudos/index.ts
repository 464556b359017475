/*
 * Connects kudos and street cred to the meets, groups and players modules by supplying the bodies
 * of functions that those modules export. Questions about one activity or club are answered from
 * the stored kudos, while a player's skills come from the all-time cred rows. When a profile is
 * rebuilt, the user's cred is recounted. These connections are made once, as the module loads.
 */
import { AwardType, KudoReferenceType, type Id, type Uuid } from '../../contract/index.ts';
import { sportOfDimension } from '../core/catalogue.ts';
import { clock } from '../core/clock.ts';
import { sql } from '../core/data/db.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import { competitionsPlayedInClub, kudosOfClub } from '../groups/index.ts';
import { kudosOf, kudosReceivedIn, meetsOfClub } from '../meets/index.ts';
import { profileRebuilt, skillsOf, trophiesOf } from '../players/index.ts';
import { playedMeet, type Activity } from './activities.ts';
import { ALL_TIME, cred, recount } from './cred.ts';
import { isOffered, receiversFor } from './rules.ts';
import { givenBy, kudos } from './stored.ts';

export { playedCompetition, playedMeet, type Activity } from './activities.ts';
export { kudosGiven } from './give.ts';
export { kudosRoutes } from './routes.ts';

/** Whether the user has given kudos in the activity, and whether to prompt for them. */
export function kudosMark(activity: Activity, userId: Id) {
  const now = clock.now();
  if (activity.ends > now) return { has_given_kudos: false, show_give_kudos: false };
  const has_given_kudos = givenBy(userId, activity).length > 0;
  // The prompt also needs somebody left to praise. For a user who was not in the activity
  // receiversFor returns an empty list, so no prompt appears.
  const isOpen = !has_given_kudos && isOffered(activity, now);
  return {
    has_given_kudos,
    show_give_kudos: isOpen && receiversFor(userId, activity, blockedFor(userId)).length > 0,
  };
}

kudosOf.implement((meet, viewer) => kudosMark(playedMeet(meet), viewer.id));

/** The kudos that a user received in one activity. */
export const kudosReceived = (reference_type: KudoReferenceType, reference_id: Id | Uuid, userId: Id) =>
  kudos
    .where({ reference_type, reference_id, target_user_id: userId })
    .map(({ source_id, kudo_dimension_id }) => ({ source_id: source_id!, kudo_dimension_id }));

kudosReceivedIn.implement((meetId, userId) => kudosReceived(KudoReferenceType.Meet, meetId, userId));

kudosOfClub.implement((clubId, period, dimensionId) => {
  // The end of the period is exclusive, hence the minus one: with a period.to of 1000, a meet at
  // exactly 1000 is not counted.
  const played = meetsOfClub(clubId, { min: period.from, max: period.to - 1 }).map(({ id }) => id);
  // Each list of ids travels as one JSON parameter, so the statement keeps its five placeholders
  // however many activities there were. The ids are compared together with their type, so that a
  // meet and a competition are not confused. The arguments must stay in the order of the
  // placeholders.
  const rows = sql(
    `SELECT target_user_id AS user_id, count(*) AS value FROM kudos
     WHERE kudo_dimension_id = ?
       AND ((reference_type = ? AND reference_id IN (SELECT value FROM json_each(?)))
         OR (reference_type = ? AND reference_id IN (SELECT value FROM json_each(?))))
     GROUP BY target_user_id`,
  ).all(
    dimensionId,
    KudoReferenceType.Meet,
    JSON.stringify(played),
    KudoReferenceType.Competition,
    JSON.stringify(competitionsPlayedInClub(clubId, period)),
  );
  return rows as { user_id: Id; value: number }[];
});

skillsOf.implement((userId, sportId) => {
  const won = trophiesOf(userId, sportId).filter(
    ({ award_type }) => award_type === AwardType.ComnunityMonthlyStreetCred,
  );
  const values = new Map<Id, number>();
  // Several rows can belong to one dimension, as cred is kept by community, so they are added up:
  // 3 in one town and 1.5 in another make 4.5.
  for (const { kudo_dimension_id: id, score } of cred.where({ user_id: userId, timeframe: ALL_TIME }))
    if (sportOfDimension(id)?.id === sportId) values.set(id, (values.get(id) ?? 0) + score);
  return [...values]
    .map(([kudo_dimension_id, street_cred_value]) => ({
      kudo_dimension_id,
      street_cred_value,
      num_awards: won.filter(({ reference_id }) => reference_id === kudo_dimension_id).length,
    }))
    .toSorted((a, b) => b.street_cred_value - a.street_cred_value);
});

profileRebuilt.on((userId) => recount(userId));
