/*
 * Tests the club pages through the rendered screen and the stores, with real requests sent on
 * behalf of named users. Each test first calls found, which creates a club with one admin and one
 * pending request, and then opens a page as one of the two. The cases cover what a pending user
 * may do, what a private club hides, and what happens when answering a request fails.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { GroupCreateMeetPermission, GroupUserStatus, GroupVisibility, PICKLEBALL_SPORT_ID } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { as, dev, openPage } from '../../../../test/pages';
import { clubMenuEntries } from '../menu/clubMenuEntries';

const LOS_ANGELES = 4;

/** Marcus runs the club, and Omar has asked to join. */
async function found(settings: object = {}): Promise<number> {
  const [marcus, omar] = await Promise.all([as('marcus'), as('omar')]);
  // The settings are spread last, so a test can override any default. Automatic approval is off,
  // which keeps the request sent below pending instead of making Omar a member.
  const { id } = await marcus.send('POST', '/groups', {
    name: 'Palms Paddlers',
    community_id: LOS_ANGELES,
    sport_id: PICKLEBALL_SPORT_ID,
    enable_auto_approval: false,
    ...settings,
  });
  await omar.send('PUT', `/groups/${id}/users/${omar.id}`, { status: GroupUserStatus.Request });
  return id;
}

/**
 * Reads the club from the store, so it must be called after a page has loaded it. The labels are
 * translation keys, not translated text.
 */
const menuOf = (id: number) =>
  clubMenuEntries(stores.states.groups.getByGroupId(id)!).primary.map(({ label }) => label);

test('without a forum, a member stays on the about section and cannot post', async () => {
  const id = await found({ enable_forum: false });
  await openPage(`/overlays/clubs/${id}`, { user: 'marcus' });
  await screen.findByText(i18n.s('groups:no_group_description'));
  expect(screen.queryByText(i18n.s('common:discussion'))).toBeNull();
  expect(menuOf(id)).toEqual(['common:inviteFriendBtn', 'groups:createActivity', 'common:share']);
});

test('a user who is not approved yet can neither create nor post', async () => {
  // Members may create activities in this club, so the missing entry can only come from Omar not
  // being a member yet.
  const id = await found({ create_meet_permission: GroupCreateMeetPermission.AdminMember });
  await openPage(`/overlays/clubs/${id}`, { user: 'omar' });
  await screen.findByText(i18n.s('common:requested_to_join'));
  expect(menuOf(id)).toEqual(['common:share']);
});

test.each(['activities', 'discussion', 'library'])(
  'whoever waits to be let into a private club finds its %s locked',
  async (pane) => {
    const id = await found();
    // The club turns private only after Omar has asked to join, so he meets the lock with his
    // request still open.
    await (await as('marcus')).send('PUT', `/groups/${id}`, { visibility: GroupVisibility.Private });
    await openPage(`/overlays/clubs/${id}/detail/${pane}`, { user: 'omar' });
    await screen.findByText(i18n.s('common:private'));
    // A lock must look neither like a failed load, which would offer a retry, nor like an empty
    // club, which would show a zero count.
    expect(screen.queryByText(i18n.s('common:retry'))).toBeNull();
    expect(screen.queryByText(/• 0/)).toBeNull();
  },
);

test.each([
  ['common:approve', 'PUT'],
  ['common:decline', 'DELETE'],
])('a request keeps its banner when %s fails', async (label, method) => {
  const id = await found();
  await openPage(`/overlays/clubs/${id}`, { user: 'marcus' });
  const button = await screen.findByText(i18n.s(label));
  // The fault is set only once the button is on screen. Set earlier, the PUT case would also hit
  // Omar's own join request inside found, which uses the same method and path.
  await dev('PUT', 'faults', [{ method, path: '/groups/*/users/*', status: 500 }]);
  await fireEvent.press(button);
  await screen.findByText(i18n.s('common:error_occurs'));
  await screen.findByText(/ wants to join$/);
  // The one request made by found must still be counted, which shows that the failed call did not
  // change the store.
  expect(stores.states.groups.getByGroupId(id)!.counts.newRequests).toBe(1);
});
