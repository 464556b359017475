import { ChannelType, ChannelUserRole, GroupUserStatus } from 'contract';
import { APIGateway, APIResponse } from '~/common/http';
import { timeout } from '~/common/utilities';
import { setAlertRenderer } from '~/platform/system-alert';
import stores from '~/stores';
import { Channel } from '~/stores/channels';
import type { ActionSheetOptions } from '~/stores/app/widgets';
import i18n from '~/common/i18n';
import { meet, participant } from '../../../test/records/meets';
import { ME } from '../../../test/openApp';
import { openOrInvite } from './openOrInvite';

const { services, states } = stores;
const LAN = 9;

let sheet: ActionSheetOptions | undefined;
let said: string[];
let pages: string[];
let answer: (call: string) => [status: number, body?: unknown];

beforeEach(() => {
  i18n.init('en');
  [sheet, said, pages, answer] = [undefined, [], [], () => [200, null]];
  states.user.userId = ME;
  setAlertRenderer(({ title }) => said.push(title));
  services.app.ui.setIndicatorRef({ alertMessage: (text) => said.push(text), onRemove() {} });
  jest.spyOn(services.app.ui, 'showActionSheet').mockImplementation((options) => (sheet = options));
  jest.spyOn(services.navigation, 'post').mockImplementation(async (uri) => void pages.push(uri));
  jest.spyOn(services.meets, 'loadMeetsByIds').mockResolvedValue();
  jest.spyOn(APIGateway, 'sendWithToken').mockImplementation(async (method, url) => {
    const [status, body] = answer(`${method} ${url}`);
    return new APIResponse({ method, url, headers: {} }, status, body ?? null);
  });
});

const lan = () => states.players.merge([{ user_id: LAN, name: 'Lan' } as never])[0]!;
const chatOf = (type: ChannelType, own: object = {}) =>
  new Channel(states, { id: 'chat', type, reference_id: '5', user: { user_id: ME, role: 2 }, ...own });

const hold = {
  meet: (participants = [participant({ reference_id: ME, is_host: true })]) =>
    states.meets.merge([meet({ participants })], true),
  club: (status: GroupUserStatus) =>
    states.groups.merge([{ id: 5, name: 'Smash', user: { user_id: ME, status } }], true),
};

async function invite(): Promise<void> {
  sheet!.options[0]!.action!();
  await timeout(20);
}

test('the profile opens directly when there is nothing to invite the player to', () => {
  hold.meet([participant({ reference_id: ME })]);
  hold.club(GroupUserStatus.Member);
  for (const channel of [
    undefined,
    chatOf(ChannelType.None),
    chatOf(ChannelType.Meet),
    chatOf(ChannelType.Group),
  ])
    openOrInvite(lan(), channel);
  expect(pages).toEqual(Array(4).fill(`/overlays/players/${LAN}`));
  expect(sheet).toBeUndefined();
});

test('the profile of a player who blocked the user does not open', () => {
  jest.spyOn(states.user, 'blockedByUserIds', 'get').mockReturnValueOnce([LAN]);
  openOrInvite(lan());
  expect([pages, said]).toEqual([[], ["You can't open this player's profile."]]);
});

test.each([
  ['meet', ChannelType.Meet, 'Invite to meet'],
  ['club', ChannelType.Group, 'Invite to club'],
] as const)('an invitation to a %s is confirmed once it has been sent', async (_, type, offer) => {
  hold.meet();
  hold.club(GroupUserStatus.Admin);
  openOrInvite(lan(), chatOf(type));
  expect(sheet).toMatchObject({ title: 'Lan', options: [{ text: offer }, { text: 'View profile' }] });

  answer = (call) => (call.startsWith('GET') ? [404] : [500]);
  await invite();
  expect(said).not.toContain('Lan has been invited');
  expect(said).toHaveLength(1);

  const body = { id: 8, user_id: LAN, reference_id: LAN, reference_type: 1, status: 3 };
  answer = (call) => (call.startsWith('GET') ? [404] : [200, body]);
  await invite();
  expect(said.at(-1)).toBe('Lan has been invited');
});

test('no club invitation is sent when the membership lookup fails', async () => {
  hold.club(GroupUserStatus.Admin);
  openOrInvite(lan(), chatOf(ChannelType.Group));
  const writes: string[] = [];
  answer = (call) => {
    if (!call.startsWith('GET')) writes.push(call);
    return [503];
  };
  await invite();
  expect([writes, said.length]).toEqual([[], 1]);
});

test.each([
  [ChannelType.Meet, 'This player is already in the meet.'],
  [ChannelType.Group, 'This player is already in the club or has been invited.'],
  [ChannelType.None, 'This player is already in the chat.'],
])('nobody is invited twice (%s)', async (type, words) => {
  hold.meet([participant({ reference_id: ME, is_host: true }), participant({ id: 2, reference_id: LAN })]);
  hold.club(GroupUserStatus.Admin);
  const membership = { user_id: LAN, status: GroupUserStatus.Member };
  answer = (call) => (call.includes('/groups/') ? [200, membership] : [200, { users: [membership] }]);
  const channel = chatOf(type, { user: { user_id: ME, role: ChannelUserRole.Admin } });
  jest.spyOn(states.channels, 'getChannelById').mockReturnValue(channel);
  openOrInvite(lan(), channel);
  await invite();
  expect(said).toEqual([words]);
});
