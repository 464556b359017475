/*
 * Rows for the pages where a club is set up and managed. Apart from the tutorial, they are built
 * by `overClub`, which finds the club by name when the row is visited and turns the route into a
 * URI above the club's home. Most use the default club and are visited as Marcus.
 */
import type { ApiUser } from '../api/user';
import { clubNamed } from './find';
import type { Row } from './Row';

/** Opens a route over the club's home, which loads the club. */
function overClub(route: string, text: Row['text'], name = 'Venice Dink Club', path = route): Row {
  return {
    route,
    user: 'marcus',
    text,
    async find(api: ApiUser) {
      const { id } = await clubNamed(api, name);
      // The id goes in first, then optional parts are dropped: with id 7,
      // `/overlays/groups/manage-group-name/:groupId(/:context)` becomes
      // `/overlays/groups/manage-group-name/7`.
      return { over: `/overlays/clubs/${id}`, uri: path.replace(':groupId', id).replaceAll(/\(.*?\)/g, '') };
    },
  };
}

const SETTINGS = '/overlays/clubs/:groupId/settings';
/**
 * The rankings route has further required parameters, which `overClub` can't fill. Its row
 * therefore passes a separate `path` with the dimension and timeframe written out, and `undefined`
 * before it to keep the default club.
 */
const RANKINGS = '/overlays/groups/group-insight-rankings/:groupId';

/**
 * Keys after a spread win, so the `linked` row is visited as Hanh although `overClub` sets Marcus.
 */
export default [
  { route: '/overlays/help/tutorials/manage-club', user: 'linh', text: 'Your club, all in one place' },
  overClub('/overlays/groups/manage-group-sport/:groupId', 'All levels'),
  overClub('/overlays/groups/manage-group-name/:groupId(/:context)', 'Name your club'),
  overClub('/overlays/groups/manage-group-channel/:groupId(/:context)', 'Want a club chat?'),
  overClub('/overlays/groups/manage-group-visibility/:groupId', 'Who can see the club?'),
  overClub('/overlays/groups/manage-group-default-role/:groupId', 'Admins and members'),
  overClub('/overlays/groups/manage-group-gate-type/:groupId', 'Members can approve'),
  overClub('/overlays/groups/:groupId/onboard/invite-friends', /Use the club code \w+/),
  overClub('/overlays/groups/:groupId/onboard/create-activity', 'One-time meet'),
  overClub('/overlays/groups/:groupId/onboard/completed', 'Venice Dink Club is ready!'),
  overClub(SETTINGS, 'Permissions'),
  overClub(`${SETTINGS}/profile`, 'Club name'),
  overClub(`${SETTINGS}/privacy`, 'Admins approve'),
  overClub(`${SETTINGS}/permissions`, 'Let members create meets'),
  overClub(`${SETTINGS}/communications`, 'All members can talk here.'),
  overClub(`${SETTINGS}/dupr`, 'Link our DUPR club'),
  { ...overClub(`${SETTINGS}/dupr`, /5820317746/, 'Saigon Dink Society'), user: 'hanh', state: 'linked' },
  overClub('/overlays/groups/manage-group-description/:groupId', 'Club description'),
  overClub('/overlays/groups/payment-info/:groupId', 'How should players pay you?'),
  overClub('/overlays/groups/claim-club-ownership/:groupId', 'Call me', 'Nhà thi đấu Phú Thọ'),
  overClub(
    `${RANKINGS}/:dimension/:timeframe(/:referenceId)`,
    /\(\d\.\d\+?\)/,
    undefined,
    `${RANKINGS}/MOST_ACTIVE_RANKINGS/ALL_TIME`,
  ),
] satisfies Row[];
