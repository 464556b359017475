import {
  COMMUNITY_PROMOTION_TIME,
  MeetFlag,
  MeetPrivacy,
  MeetStatus,
  PlayerAgeGroup,
  PlayerGender,
  PromoteMeetAudience,
  UserStatus,
  type Id,
} from '../../../contract/index.ts';
import { oneOf } from '../../core/http/input.ts';
import { sportOfLevel } from '../../core/catalogue.ts';
import { clock } from '../../core/clock.ts';
import { conflict, invalid } from '../../core/http/errors.ts';
import type { Input } from '../../core/http/input.ts';
import { links } from '../../core/data/links.ts';
import { users, type User } from '../../core/data/users.ts';
import { blockedFor } from '../../core/auth/permissions.ts';
import { changeMeet } from '../changes.ts';
import { clubsReachedBy, membersFor } from '../clubs.ts';
import { notifyOfFreeSpots } from '../notifications/invitations.ts';
import { idsOf, maySeeMeet, peopleOf } from '../people.ts';
import { isFull } from '../rules/spots.ts';
import type { Meet } from '../stored.ts';

const { COMMUNITY, GROUP } = PromoteMeetAudience;

/** A filter list may include null, which matches users who haven't set the field. */
function choices<T>(input: Input, key: string, check: (value: unknown) => T): Set<T | null> {
  const sent = input.raw[key];
  if (!Array.isArray(sent)) throw invalid();
  return new Set(sent.map((value: unknown) => (value == null ? null : check(value))));
}

function audienceOf(meet: Meet, audience: PromoteMeetAudience, by: User): Id[] {
  if (audience === GROUP) {
    const { groups } = clubsReachedBy(by, meet);
    if (!groups.length) throw invalid();
    return membersFor(groups.map(({ groupId }) => ({ groupId, groupTagIds: [] })));
  }
  const isSoon = meet.start_datetime - clock.now() < COMMUNITY_PROMOTION_TIME;
  if (meet.privacy !== MeetPrivacy.Public || !isSoon) throw invalid();
  return links.people('community', meet.community_id);
}

/** Advertises a meet's free spots, at most once per audience. Returns the number of users reached. */
export function promoteMeet(meet: Meet, by: User, input: Input): { reach: number } {
  const audience = oneOf(PromoteMeetAudience, input.text('audience'));
  const flag = audience === COMMUNITY ? MeetFlag.COMMUNITY_PROMOTED : MeetFlag.GROUP_PROMOTED;
  if (meet.flags[flag]) throw conflict('already_promoted');
  if (meet.status === MeetStatus.Cancelled || meet.end_datetime <= clock.now()) throw conflict('meet_over');
  const levels = choices(input, 'sport_level_ids', Number);
  const genders = choices(input, 'genders', (value) => oneOf(PlayerGender, value));
  const ages = choices(input, 'age_groups', (value) => oneOf(PlayerAgeGroup, value));

  const known = new Set([...idsOf(peopleOf(meet)), ...blockedFor(by.id), by.id]);
  const levelIn = (user: User) =>
    user.sport_level_ids.find((level) => sportOfLevel(level)?.id === meet.sport_id) ?? null;
  const reached = users
    .all(audienceOf(meet, audience, by).filter((id) => !known.has(id)))
    .filter(
      (user) =>
        user.status === UserStatus.Active &&
        levels.has(levelIn(user)) &&
        genders.has(user.gender) &&
        ages.has(user.age_group) &&
        maySeeMeet(user, meet),
    );
  if (input.flag('dry_run') || !reached.length) return { reach: reached.length };
  if (isFull(meet)) throw conflict('full');
  const promoted = changeMeet(meet.id, { by: by.id }, (draft) => {
    draft.flags[flag] = true;
  });
  notifyOfFreeSpots(
    promoted,
    reached.map(({ id }) => id),
    by,
  );
  return { reach: reached.length };
}
