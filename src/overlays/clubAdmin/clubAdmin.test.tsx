import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { GroupStatisticsDimensions, GroupStatisticsTimeframe, GroupType, UserRole } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { network } from '../../../test/network';
import { as, dev, openPage } from '../../../test/pages';
import { clubNamed } from '../../../test/sweep/find';
import { mayDeleteClub } from './settings/clubDeletion';

const NAME = 'Venice Dink Club';
const press = async (text: string) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);
const pressLabel = async (label: string) => fireEvent.press((await screen.findAllByLabelText(label)).at(-1)!);
const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text);
const failOnce = (method: string, path: string) => dev('PUT', 'faults', [{ method, path, status: 500 }]);
const findError = () => screen.findByText(i18n.s('common:error_occurs'));
/** Comparing the pages themselves would print them whole at each failed try, which takes seconds. */
const openPages = () => stores.states.navigation.overlays.length;
const update = () => screen.getByRole('button', { name: 'Update' });

afterEach(() => void (network.isOffline = false));

/** Opens a page above the settings of Marcus's club. */
async function openAboveSettings(path?: string) {
  const { id } = await clubNamed(await as('marcus'), NAME);
  await openPage(`/overlays/clubs/${id}/settings`, { user: 'marcus' });
  await screen.findByText('Permissions');
  if (path) await act(() => stores.services.navigation.post(path.replace(':id', id)));
  return stores.states.groups.getByGroupId(id)!;
}

const pane = (name: string) => `/overlays/clubs/:id/settings/${name}`;
const editor = (name: string) => `/overlays/groups/${name}/:id`;
const submit = {
  update: () => press('Update'),
  next: () => pressLabel('Next'),
  save: () => press('Save'),
  noChat: () => press('No chat'),
};

test('a founder who goes back while the club is saved goes on with it', async () => {
  const { groups, navigation } = stores.services;
  await openPage('/overlays/help/tutorials/manage-club', { user: 'marcus' });
  const [communityId, sportId] = [stores.states.user.communityIds[0]!, stores.states.user.sportIds[0]!];
  Object.assign(groups.resetNewGroup(GroupType.Standard), { communityId, sportId });
  for (const step of ['sport/-1', 'name/-1/onboard'])
    await act(() => navigation.post(`/overlays/groups/manage-group-${step}`));
  await type('Club name', 'Palms');
  const { saveGroup } = groups.group;
  const left = Promise.withResolvers<void>();
  jest.spyOn(groups.group, 'saveGroup').mockImplementationOnce(async (...given) => {
    await left.promise;
    return saveGroup.apply(groups.group, given);
  });
  await submit.next();
  await act(() => navigation.pop());
  left.resolve();
  await screen.findByText('Want a club chat?');
  expect(stores.states.navigation.allUris).toHaveLength(1);
});

test.each([
  [pane('profile'), 'name', () => type('Club name', 'Venice Dinkers'), submit.update],
  [pane('privacy'), 'visibility', () => press('Private'), submit.update],
  [pane('permissions'), 'createMeetPermission', () => pressLabel('Let members create meets'), submit.update],
  [pane('communications'), 'enableChat', () => pressLabel('Club chat'), submit.update],
  [editor('manage-group-description'), 'description', () => type('Club description', 'Hi'), submit.save],
  [editor('payment-info'), 'paymentInfo', () => type('How should players pay you?', 'Cash'), submit.save],
  [editor('manage-group-name'), 'name', () => type('Club name', 'Venice Dinkers'), submit.next],
  [editor('manage-group-sport'), 'sportId', () => press('Tennis'), submit.next],
  [editor('manage-group-channel'), 'enableChat', () => {}, submit.noChat],
  [editor('manage-group-gate-type'), 'gateType', () => press('Admins approve'), submit.next],
  [editor('manage-group-visibility'), 'visibility', () => press('Private'), submit.next],
  [
    editor('manage-group-default-role'),
    'createMeetPermission',
    () => press('Admins and members'),
    submit.next,
  ],
] as const)(
  '%s: a rejected or offline save restores %s and keeps the edit for a retry',
  async (path, field, edit, save) => {
    const club = await openAboveSettings(path);
    const before = club[field];
    await edit();
    await failOnce('PUT', field === 'paymentInfo' ? '/groups/*/payment-info' : '/groups/*');
    await save();
    await findError();
    expect(club[field]).toBe(before);

    // The buttons ignore the second tap of a double tap.
    const showError = jest.spyOn(stores.services.app.ui, 'indicateError');
    network.isOffline = true;
    await waitFor(async () => {
      if (!showError.mock.calls.length) await save();
      expect(showError).toHaveBeenCalled();
    });
    showError.mockRestore();
    await waitFor(() => expect(club[field]).toBe(before));

    network.isOffline = false;
    await waitFor(async () => {
      if (club[field] === before) await save();
      expect(openPages()).toBe(1);
    });
    expect(club[field]).not.toBe(before);
  },
);

test.each([
  'groups:auto_approve_requests',
  'channels:chat_notifications',
  'groups:pin_club',
  'groups:set_inactive',
])('the menu switch %s returns to its old position offline', async (label) => {
  await openAboveSettings('/overlays/clubs/:id/menu');
  const toggle = () => screen.findByRole('switch', { name: new RegExp(i18n.s(label)) });
  const before = (await toggle()).props.accessibilityState.checked;
  network.isOffline = true;
  await fireEvent.press(await toggle());
  await findError();
  expect(await toggle()).toHaveProp('accessibilityState', expect.objectContaining({ checked: before }));
});

test('a community that was not saved is not announced as changed', async () => {
  const club = await openAboveSettings(pane('profile'));
  const { id, name } = club.community!;
  await press(name);
  await press('Hanoi');
  await failOnce('PUT', '/groups/*');
  await submit.next();
  await findError();
  expect(club.communityId).toBe(id);
  expect(screen.queryByText(i18n.s('groups:community_updated'))).toBeNull();
});

test('a DUPR link request is not sent empty, keeps its id after a failure, and reaches the staff', async () => {
  const { id, refCode } = await openAboveSettings(pane('dupr'));
  const title = i18n.s('GroupSettings:dupr.enter_club_id');
  const openPrompt = () =>
    waitFor(async () => {
      if (!screen.queryByText(title)) await press('Link our DUPR club');
      return screen.getAllByLabelText(title).at(-1)!;
    });
  const send = async () => {
    await press('Send');
    await waitFor(() => expect(screen.queryByText(title)).toBeNull());
  };
  await dev('DELETE', 'outbox');
  await fireEvent.changeText(await openPrompt(), ' ');
  await send();
  await failOnce('POST', '/feedback');
  await fireEvent.changeText(await openPrompt(), '4417');
  await send();
  await findError();
  expect(await openPrompt()).toHaveDisplayValue('4417');
  await send();

  const body = `*SYNC DUPR CLUB*\n\n DUPR Club Id: 4417 Club: ${NAME} (code=${refCode}, id=${id})`;
  await waitFor(async () =>
    expect(await dev('GET', 'outbox?kind=feedback')).toMatchObject([{ body: expect.stringContaining(body) }]),
  );
});

test('the link loses unsafe characters, and can be saved only once it is not known to be taken', async () => {
  const club = await openAboveSettings(pane('profile'));
  await type('Club link', 'linh. tran?');
  expect(screen.getByLabelText('Club link')).toHaveDisplayValue('linh.tran');
  expect(update()).toBeDisabled();
  await screen.findByText(/^Already taken/);
  expect(update()).toBeDisabled();

  await type('Club link', '');
  expect(update()).toBeDisabled();
  await type('Club link', 'bãi/biển#50%');
  await screen.findByText('Available');
  expect(update()).toBeEnabled();
  await type('Club name', '  ');
  expect(update()).toBeDisabled();
  await type('Club name', NAME);

  // Without a response to the check, the server decides on saving.
  const { slug } = club;
  await failOnce('GET', '/slugs/*');
  await type('Club link', 'linh.tran');
  await waitFor(() => expect(update()).toBeEnabled());
  expect(screen.queryByText(/^Already taken|^Available/)).toBeNull();
  await press('Update');
  await screen.findByText(/^Already taken/);
  expect(club.slug).toBe(slug);
});

test.each([
  [50, null, true],
  [null, null, true],
  [51, null, false],
  [51, UserRole.Admin, true],
])('a club of %s members, role %s: may delete is %s', (members, role, expected) => {
  expect(mayDeleteClub(members, role)).toBe(expected);
});

test('a page whose club is deleted meanwhile says so', async () => {
  const { id } = await openAboveSettings(editor('manage-group-description'));
  await act(() => stores.services.groups.unloadGroup(id));
  await screen.findByText(i18n.s('UnavailablePageSharedComponent:title'));
});

test('a ranking closes when its club is deleted', async () => {
  const { id } = await openAboveSettings(
    '/overlays/groups/group-insight-rankings/:id/MOST_ACTIVE_RANKINGS/YTD',
  );
  await screen.findByText('Active members');
  await act(() => stores.services.groups.unloadGroup(id));
  await waitFor(() => expect(openPages()).toBe(0));
});

test('a claim that fails keeps its text', async () => {
  await openPage('/overlays/groups/claim-club-ownership/17', { user: 'marcus' });
  await type('Phone number', '0901 234 567');
  await failOnce('POST', '/feedback');
  await press('Call me');
  await findError();
  expect(screen.getByLabelText('Phone number')).toHaveDisplayValue('0901 234 567');
});

test('a late summary does not replace the one of the timeframe chosen after it', async () => {
  const club = await openAboveSettings();
  const { group } = stores.services.groups;
  const lastMonth = await group.api.getGroupStatistics(club.id, GroupStatisticsTimeframe.LastMonth);
  const late = Promise.withResolvers<typeof lastMonth>();
  jest.spyOn(group.api, 'getGroupStatistics').mockReturnValueOnce(late.promise);
  const first = group.getGroupStatistics(club.id, GroupStatisticsTimeframe.LastMonth);
  await group.getGroupStatistics(club.id, GroupStatisticsTimeframe.AllTime);
  const activities = () =>
    club.statistics.find(({ dimension }) => dimension === GroupStatisticsDimensions.ActivitiesCount)!.value;
  const allTime = activities();
  late.resolve(lastMonth);
  await first;
  expect(activities()).toBe(allTime);
});
