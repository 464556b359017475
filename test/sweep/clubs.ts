/*
 * Rows for a club's pages and sheets, all visited as Marcus. `page` and `sheet` each return a
 * `find` function, so the club's id is looked up only when the row is visited. `page` opens one
 * URI directly, while `sheet` first lets the club's list of users load beneath. Marcus is a
 * visitor in the club `NAME`, so rows that need his own club use `OWN`.
 */
import type { ApiUser } from '../api/user';
import { clubNamed } from './find';
import type { Row } from './Row';

const NAME = 'Cầu lông Sao Mai';
const OWN = 'Venice Dink Club';

/**
 * With a club of id 5, `page('/about')` yields `/overlays/clubs/5/about`, and an empty path yields
 * the club's home.
 */
const page =
  (path: string, name = NAME) =>
  async (api: ApiUser) =>
    `/overlays/clubs/${(await clubNamed(api, name)).id}${path}`;

/** A sheet needs the club that the page beneath it has loaded. */
const sheet = (uriOf: (club: any, userId: number) => string) => async (api: ApiUser) => {
  const { id } = await clubNamed(api, OWN);
  // Fetched by id with its tags, because the row for managing a tag builds its URI from
  // `tags[0].id`.
  const club = await api.send('GET', `/groups/${id}?scopes=TAGS`);
  return { over: `/overlays/clubs/${id}/detail/users`, uri: uriOf(club, api.id) };
};

/**
 * Each key fills `:pane` and also serves as the row's state; its value is the text expected there.
 * The entries become one row each, with `library` and `activities` opened in `NAME` and the other
 * panes in `OWN`.
 */
const PANES = {
  users: 'Admins',
  activities: 'Weekly schedules',
  library: /^Photo from/,
  discussion: 'Write a post',
  chat: 'Chat',
  reports: 'Spots filled',
};

export default [
  { route: '/overlays/clubs/:groupId', user: 'marcus', find: page('', OWN), text: 'Club menu' },
  {
    route: '/overlays/clubs/:groupId',
    user: 'marcus',
    find: page(''),
    state: 'visitor',
    text: 'Message admins',
  },
  {
    route: '/overlays/clubs/:groupId/about',
    user: 'marcus',
    find: page('/about', 'Nhà thi đấu Phú Thọ'),
    text: 'Claim this club',
  },
  ...Object.entries(PANES).map(([pane, text]) => ({
    route: '/overlays/clubs/:groupId/detail/:pane',
    state: pane,
    user: 'marcus' as const,
    find: page(`/detail/${pane}`, pane === 'library' || pane === 'activities' ? NAME : OWN),
    text,
  })),
  {
    route: '/overlays/clubs/:groupId/menu',
    user: 'marcus',
    find: sheet(({ id }) => `/overlays/clubs/${id}/menu`),
    text: 'Pin to the top',
  },
  {
    route: '/overlays/clubs/:groupId/create-activity',
    user: 'marcus',
    find: sheet(({ id }) => `/overlays/clubs/${id}/create-activity`),
    text: 'One-time meet',
  },
  {
    route: '/overlays/groups/tags/:groupId',
    user: 'marcus',
    find: sheet(({ id }) => `/overlays/groups/tags/${id}`),
    text: 'Manage',
  },
  {
    route: '/overlays/groups/:groupId/tags/:tagId/manage',
    user: 'marcus',
    find: sheet(({ id, tags }) => `/overlays/groups/${id}/tags/${tags[0].id}/manage`),
    text: 'Sort: Name',
  },
  {
    route: '/overlays/groups/group-user/:groupId/:userId',
    user: 'marcus',
    find: sheet(({ id }, userId) => `/overlays/groups/group-user/${id}/${userId}`),
    text: 'Self-rating',
  },
  {
    route: '/overlays/groups/club-schedules/:groupId',
    user: 'marcus',
    find: async (api) => `/overlays/groups/club-schedules/${(await clubNamed(api, NAME)).id}`,
    text: 'Thursday',
  },
] satisfies Row[];
