/*
 * Rows for the meet page in its many states, plus the pages opened from it. Each find looks its
 * meet up by name, and taps then lead to the tab or menu whose text is expected. Rows that need
 * match results come from meetMatchRows, which makes its own meets. meetNamed asks only for meets
 * from now on, so a demo meet that has already begun is not found and the row fails with an error
 * naming it.
 */
import { meetNamed } from './find';
import { meetMatchRows } from './meetMatchRows';
import type { Row } from './Row';

export default [
  {
    route: '/overlays/promote-meet/:meetId',
    user: 'marcus',
    async find(api) {
      const { id } = await meetNamed(api, 'Tuesday open play');
      // The meet page lies beneath, with the same id in both addresses.
      return { over: `/overlays/meet-detail/${id}`, uri: `/overlays/promote-meet/${id}` };
    },
    text: 'Who should hear about it?',
  },
  {
    route: '/overlays/meet-detail/by-ref/:meetRefId',
    user: 'marcus',
    // This route takes the meet's reference_code, not its id.
    find: async (api) =>
      `/overlays/meet-detail/by-ref/${(await meetNamed(api, 'Saturday doubles')).reference_code}`,
    text: 'Griffith Park Tennis',
  },
  {
    route: '/overlays/meet-detail/:meetId(/:tab)',
    state: 'as a player',
    user: 'linh',
    // Linh is the user here, so the page shows what a player sees and not a host's controls.
    find: async (api) => `/overlays/meet-detail/${(await meetNamed(api, 'Tối thứ Năm của CLB')).id}`,
    text: 'Every Thursday',
  },
  {
    route: '/overlays/meet-detail/:meetId(/:tab)',
    state: 'participants',
    user: 'marcus',
    // The optional :tab is left out and the tab is reached by tapping. The pattern is tied to the
    // start of the label, so anything that follows Participants is accepted.
    find: async (api) => `/overlays/meet-detail/${(await meetNamed(api, 'Tuesday open play')).id}`,
    taps: [/^Participants/],
    text: 'Organizer',
  },
  {
    route: '/overlays/meet-detail/:meetId(/:tab)',
    state: 'chat',
    user: 'marcus',
    find: async (api) => `/overlays/meet-detail/${(await meetNamed(api, 'Tuesday open play')).id}`,
    taps: [/^Chat/],
    text: 'Tuesday open play',
  },
  {
    route: '/overlays/meet-detail/:meetId(/:tab)',
    state: 'payment',
    user: 'linh',
    // The bank name is expected only after the Payment tap, so this meet has to offer payment
    // details to linh.
    find: async (api) => `/overlays/meet-detail/${(await meetNamed(api, 'Pickleball có HLV')).id}`,
    taps: [/^Payment/],
    text: 'Vietcombank',
  },
  {
    route: '/overlays/upsert-note/:context/:contextId',
    user: 'marcus',
    async find(api) {
      const { id } = await meetNamed(api, 'Saturday doubles');
      // The literal meet fills :context, and the note page lies over the meet it belongs to.
      return { over: `/overlays/meet-detail/${id}`, uri: `/overlays/upsert-note/meet/${id}` };
    },
    text: 'notes',
  },
  {
    route: '/overlays/meet-detail/:meetId(/:tab)',
    state: 'guests and reserved spots',
    user: 'marcus',
    find: async (api) => `/overlays/meet-detail/${(await meetNamed(api, 'Bring a friend')).id}`,
    taps: [/^Participants/],
    text: 'Jules',
  },
  {
    route: '/overlays/meet-detail/:meetId(/:tab)',
    state: 'no matches',
    user: 'marcus',
    // Bring a friend has to stay without matches for this state to hold. It also serves the guest
    // and host menu rows, so changes to that meet affect all three.
    find: async (api) => `/overlays/meet-detail/${(await meetNamed(api, 'Bring a friend')).id}`,
    taps: [/^Matches/],
    text: 'matches',
  },
  {
    route: '/overlays/meet-detail/:meetId(/:tab)',
    state: 'host menu',
    user: 'marcus',
    find: async (api) => `/overlays/meet-detail/${(await meetNamed(api, 'Bring a friend')).id}`,
    taps: [/^More/],
    text: 'Cancel meet',
  },
  {
    route: '/overlays/meet-detail/:meetId(/:tab)',
    state: 'tee times',
    user: 'marcus',
    // A separate meet with tee times, though the taps and expected text are the same as for an
    // ordinary participants list.
    find: async (api) => `/overlays/meet-detail/${(await meetNamed(api, 'Tee times at Canyon Ridge')).id}`,
    taps: [/^Participants/],
    text: 'Organizer',
  },
  ...[
    { state: 'teams', taps: [], text: 'Red • 4' },
    { state: 'host options', taps: [/^Confirmed/], text: 'Clear teams' },
    { state: 'bulk actions', taps: [/^Confirmed/, /^Tag several/], text: 'Punch card' },
    { state: 'club members', taps: [/^Confirmed/, /^Reserve a spot/, /^Add club members/], text: 'Joined' },
    { state: 'display options', taps: [/^Show: /], text: 'Player tags' },
    { state: 'manage a participant', taps: [/You\s*Host/], text: 'Add payment receipt' },
  ].map((row): Row => ({
    ...row,
    route: '/overlays/meet-detail/:meetId(/:tab)',
    user: 'marcus',
    // One meet serves all of these states, which differ only in taps and text. Taps run in the
    // order listed: the club members state goes from Confirmed to Reserve a spot to Add club
    // members. The empty list for teams means its text must show without a tap.
    find: async (api) => `/overlays/meet-detail/${(await meetNamed(api, 'Club team night')).id}`,
  })),
  ...meetMatchRows,
] satisfies Row[];
