import { MeetParticipantTag, MeetStatus, type Id } from '../../../contract/index.ts';
import type { Call } from '../../core/http/call.ts';
import { clock } from '../../core/clock.ts';
import { links } from '../../core/data/links.ts';
import { isActive, users, type User } from '../../core/data/users.ts';
import { pictureAddress } from '../../core/pictures.ts';
import { blockedFor, isSelf, managesUsers, need } from '../../core/auth/permissions.ts';
import type { Routes } from '../../core/http/routes.ts';
import { clubs, isClubAdmin } from '../../groups/index.ts';
import { countsOf } from '../../players/index.ts';
import { meetEvent } from '../hooks.ts';
import { needsInvitation } from '../participants/consent.ts';
import { entryOf, hasPlayed, isHostOf, peopleOf } from '../people.ts';
import { isIn } from '../rules/spots.ts';
import { MEET, meets, type Meet } from '../stored.ts';
import { activitiesOf } from './activities.ts';

const RECENT = 10;
const RECENT_SPORTS = 10;

const isNoShow = (meet: Meet, userId: Id): boolean =>
  entryOf(meet, userId)!.tags.includes(MeetParticipantTag.NoShow);

/** The meets that the user attended, latest first. */
function pastMeetsOf(userId: Id): Meet[] {
  const past = links.of<Id>(userId, MEET, { max: clock.now(), order: '-time' });
  return meets
    .all(past.map(({ object_id }) => object_id))
    .filter((meet) => meet.status !== MeetStatus.Cancelled && isIn(entryOf(meet, userId)!));
}

/** The people with whom the viewer has played recently. */
function recentActivity({ viewer, input }: Call) {
  const left = new Set(input.integers('exclude_ids'));
  const blocked = blockedFor(viewer.id);
  const recent = pastMeetsOf(viewer.id).filter(({ id }) => !left.has(id));
  return recent.slice(0, RECENT).map((meet) => ({
    id: meet.id,
    sport_id: meet.sport_id,
    name: meet.name,
    start_datetime: meet.start_datetime,
    community_id: meet.community_id,
    players: peopleOf(meet).flatMap((entry) => {
      const user = users.get(entry.reference_id!);
      if (!user || user.id === viewer.id || !isActive(user.id) || blocked.has(user.id) || !isIn(entry))
        return [];
      const { status, is_host, is_coach, is_referee } = entry;
      return [
        {
          user_id: user.id,
          name: user.name,
          image_url: pictureAddress(user.image_id),
          meet_participant: { status, is_host, is_coach, is_referee },
        },
      ];
    }),
  }));
}

/** Whether the viewer hosts one of this user's meets, or administers one of those meets' clubs. */
const decidesAbout = (viewer: User, userId: Id) =>
  meets.all(links.of<Id>(userId, MEET).map(({ object_id }) => object_id)).some(
    (meet) =>
      !needsInvitation(meet, entryOf(meet, userId)!) &&
      (isHostOf(meet, viewer) ||
        meet.groups.some(({ groupId }) => {
          const club = clubs.get(groupId);
          return club != null && isClubAdmin(viewer, club);
        })),
  );

function noShows(call: Call) {
  const [userId, { viewer }] = [call.id(), call];
  need(isSelf(viewer, userId) || managesUsers(viewer) || decidesAbout(viewer, userId));
  return pastMeetsOf(userId)
    .filter((meet) => isNoShow(meet, userId))
    .map(({ id, start_datetime, community_id, name }) => ({
      meet_id: id,
      start_datetime,
      community_id,
      name,
    }));
}

/** Meet endpoints for player profiles and the home page. */
export function playerPageRoutes(on: Routes): void {
  on.get('/users/:id/activities', activitiesOf);
  on.get('/players/recent-activity', recentActivity);
  on.get('/players/:id/no-show-history', noShows);
}

countsOf.implement((userId) => {
  const past = pastMeetsOf(userId);
  const entries = past.map((meet) => entryOf(meet, userId)!);
  const no_shows = past.filter((meet) => isNoShow(meet, userId)).length;
  return {
    no_shows,
    hosted: entries.filter(({ is_host }) => is_host).length,
    joined: entries.filter(hasPlayed).length,
  };
});

/** Tracks recently played sports, which sport pickers list first. */
meetEvent.on((meet, event) => {
  if (event !== 'meet.ended') return;
  const played = peopleOf(meet).filter(
    (entry) => isIn(entry) && !entry.tags.includes(MeetParticipantTag.NoShow),
  );
  for (const { id, recent_sport_ids: recent } of users.all(played.map((entry) => entry.reference_id!)))
    if (recent[0] !== meet.sport_id) {
      const others = recent.filter((sport) => sport !== meet.sport_id);
      users.patch(id, { recent_sport_ids: [meet.sport_id, ...others].slice(0, RECENT_SPORTS) });
    }
});
