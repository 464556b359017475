/*
 * Rows for giving, viewing and ranking kudos, mostly as marcus. Meet rows start from
 * justPlayedMeet, and the detail row first has omar send kudos so that there is something to show.
 * BASE prefixes most routes and their addresses, which keeps the two in step.
 */
import { justPlayedMeet, PICKLEBALL, dimensionId } from '../api/kudos';
import type { ApiUser } from '../api/user';
import { competitionNamed } from './find';
import type { Row } from './Row';

const BASE = '/overlays/street-creds';
/**
 * Resolved once when the module loads, then shared by the leaderboard and summary rows.
 */
const SERVE = dimensionId('serve');
/**
 * A function, so the year is read when find runs and not at import.
 */
const year = () => new Date().getFullYear();
/**
 * Shared by the plain page and its picker state, which differ only in taps and text.
 */
const giveMeetKudos = async (api: ApiUser) => `${BASE}/give-meet-kudos/${(await justPlayedMeet(api)).id}`;

export default [
  { route: `${BASE}/give-meet-kudos/:meetId`, user: 'marcus', find: giveMeetKudos, text: 'Omar Haddad' },
  {
    route: `${BASE}/give-competition-kudos/:competitionId`,
    user: 'marcus',
    find: async (api) =>
      `${BASE}/give-competition-kudos/${(await competitionNamed(api, 'Fall doubles league')).id}`,
    text: 'Kitchen Closed',
  },
  {
    route: `${BASE}/kudo-cred-leaderboard-ranking/:sportId/:kudoDimensionId/:timeframe`,
    user: 'marcus',
    find: () => `${BASE}/kudo-cred-leaderboard-ranking/${PICKLEBALL}/${SERVE}/${year()}`,
    text: /kudos from \d+ player|No one has kudos/,
  },
  {
    route: `${BASE}/user-kudos-summary/:userId/kudo-dimension/:kudoDimensionId/:timeframe`,
    user: 'marcus',
    // The user's own id fills :userId, so marcus sees his own summary.
    find: (api) => `${BASE}/user-kudos-summary/${api.id}/kudo-dimension/${SERVE}/${year()}`,
    text: 'Always up to date',
  },
  {
    route: `${BASE}/kudo-detail/:referenceType/:referenceId/:kudoDimensionKey`,
    user: 'marcus',
    async find(api, as) {
      const { id } = await justPlayedMeet(api);
      const kudos = [{ user_id: api.id, kudo_dimension_id: dimensionId('teamwork') }];
      // Omar is the sender and api.id the receiver. This must finish before the page opens,
      // because the expected x1 counts these kudos.
      await (await as('omar')).send('POST', '/kudos', { reference_type: 1, reference_id: id, kudos });
      return { over: `/overlays/meet-detail/${id}/kudos`, uri: `${BASE}/kudo-detail/1/${id}/teamwork` };
    },
    text: 'x1',
  },
  {
    route: `${BASE}/award-showcase/:awardId`,
    user: 'linh',
    // The award id is taken from linh's notifications: the pattern finds the first showcase link
    // in the serialized response and stops at the closing quote. Without such a notification, exec
    // returns null and the row fails.
    find: async (api) =>
      /\/overlays\/street-creds\/award-showcase\/[\w-]+/.exec(
        JSON.stringify(await api.send('GET', '/notifications')),
      )![0],
    text: 'Most street cred of the month',
  },
  {
    route: `${BASE}/give-meet-kudos/:meetId`,
    state: 'picker',
    user: 'marcus',
    find: giveMeetKudos,
    taps: [/Omar Haddad/],
    text: 'What did Omar Haddad do best?',
  },
  { route: '/overlays/stats/street-cred/leaderboard', user: 'marcus', text: 'Net play' },
  { route: '/overlays/stats/street-cred/by-activity', user: 'marcus', text: 'Wednesday ladder' },
  { route: '/overlays/stats/street-cred/by-category', user: 'marcus', text: 'Street cred: By strength' },
] satisfies Row[];
