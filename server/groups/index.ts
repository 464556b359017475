import { clubsBySport, clubsIn } from '../app/index.ts';
import { GroupUserStatus } from '../../contract/index.ts';
import { sql } from '../core/data/db.ts';
import { links } from '../core/data/links.ts';
import { pictureAddress } from '../core/pictures.ts';
import { clubsOf } from '../players/index.ts';
import { newClubThings } from '../users/index.ts';
import { clubAccessOrNull } from './access.ts';
import { CLUB, clubs, IN_CLUB } from './clubs.ts';

export { isClubAdmin, clubAccessOrNull, hostClubsIn, mayCreateMeet } from './access.ts';
export * from './hooks.ts';
export { touchClub } from './changes.ts';
export {
  CLUB,
  clubs,
  isIn,
  isMemberWith,
  membershipOf,
  membersOf,
  otherAdminOf,
  type Club,
} from './clubs.ts';
export { leaveClubs, resign, setStatus } from './memberships.ts';
export { clubDeleted, clubSaved, membershipChanged } from './events.ts';
export { groupsRoutes } from './routes.ts';

/** Private clubs only if the viewer is in them. */
clubsOf.implement((userId, viewer) =>
  clubs
    .all(links.of<number>(userId, CLUB, { status: IN_CLUB }).map((link) => link.object_id))
    .filter((club) => clubAccessOrNull(viewer, club)?.isInside)
    .map((club) => ({
      group_id: club.id,
      sport_id: club.sport_id,
      name: club.name,
      image_url: pictureAddress(club.image_id),
      visibility: club.visibility,
    })),
);

newClubThings.implement(
  (userId, since) => links.of(userId, CLUB, { status: GroupUserStatus.Invited, min: since + 1 }).length,
);

clubsIn.implement((community_id) => clubs.count({ community_id }));
clubsBySport.implement(() => {
  const rows = sql('SELECT sport_id, count(*) AS n FROM clubs GROUP BY sport_id').all();
  return new Map((rows as { sport_id: number; n: number }[]).map(({ sport_id, n }) => [sport_id, n]));
});
