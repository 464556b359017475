import { render, screen, waitFor } from '@testing-library/react-native';
import { UserPermissions, UserRelationsType, UserRole, UserStatus } from 'contract';
import { runInAction } from 'mobx';
import { APIGateway, APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { UserRelation } from '~/stores/user';
import { PlayerActions } from './PlayerActions';
import { PlayerMenu } from './PlayerMenu';
import { PlayerProfileContent } from './PlayerProfileContent';
import PlayerProfileOverlay from './PlayerProfileOverlay';
import { ReviewPlayerCard } from './reviews/ReviewPlayerCard';

const ME = 7;
const ANA = 5;
const { services, states } = stores;

type Answer = [status: number, body?: unknown];
let answers: Record<string, Answer> = {};
jest.spyOn(APIGateway, 'sendWithToken').mockImplementation(async (method, path) => {
  const [status, body] = answers[`${method} ${path}`] ?? [200, null];
  return new APIResponse({ method, url: path, headers: {} }, status, body ?? null);
});

beforeAll(() => i18n.init('en'));
beforeEach(async () => {
  answers = {};
  await states.players.reset();
  runInAction(() =>
    Object.assign(states.user, { userId: ME, role: UserRole.Member, permissions: [], relations: [] }),
  );
});

interface Case {
  blocks?: [from: number, to: number];
  isStaff?: boolean;
  status?: UserStatus;
}

const block = (user_id: number, target_user_id: number) =>
  new UserRelation(states, { user_id, target_user_id, type: UserRelationsType.Block });

/** Like navigation: constructs the page first and renders it later. */
async function open(userId: string) {
  const route = { key: '', uri: '', data: { userId }, isRoot: false, isModal: false };
  const page = new PlayerProfileOverlay({}, route);
  await page.componentDidMount();
  await render(<>{page.render()}</>);
}

test.each<[string, string, Answer, string]>([
  ['could not be loaded', `${ANA}`, [503], 'Check your connection and try again.'],
  ['does not exist', `${ANA}`, [200, { players: [] }], "This isn't here anymore"],
  ['is no number', 'ana', [200, { players: [] }], "This isn't here anymore"],
])('somebody who %s is not shown as a person without a name', async (_, userId, answer, text) => {
  answers['GET /players/userIds'] = answer;
  await open(userId);
  expect(screen.getByText(text, { exact: false })).toBeTruthy();
  expect(screen.queryByText('Unknown')).toBeNull();
});

test.each<[string, number, Case, string[]]>([
  ['oneself', ME, {}, ['update_profile']],
  ['others', ANA, {}, ['share_chat', 'report_player', 'block_player']],
  ['somebody blocked', ANA, { blocks: [ME, ANA] }, ['report_player']],
  ['somebody who blocks the user', ANA, { blocks: [ANA, ME] }, ['report_player', 'block_player']],
  [
    'others, as staff',
    ANA,
    { isStaff: true },
    ['manage_user', 'share_chat', 'report_player', 'rebuild_profile', 'block_player', 'update_password'],
  ],
  ['oneself, as staff', ME, { isStaff: true }, ['rebuild_profile', 'update_profile', 'update_password']],
  ['somebody banned', ANA, { isStaff: true, status: UserStatus.Blocked }, []],
])('the available actions for %s', (_, userId, { blocks, isStaff, status }, expected) => {
  const [player] = states.players.merge([{ user_id: userId, name: 'Ana', status } as never]);
  runInAction(() => {
    if (isStaff)
      Object.assign(states.user, { role: UserRole.Admin, permissions: Object.values(UserPermissions) });
    if (blocks) states.user.relations = [block(...blocks)];
  });
  expect(new PlayerMenu(player!).options.map(({ key }) => key)).toEqual(expected);
});

test.each([
  [UserStatus.Active, 1],
  [UserStatus.Deleting, 0],
  [UserStatus.Deleted, 0],
])('a player with status %i is offered a chat unless they have left', async (status, offers) => {
  const [ana] = states.players.merge([{ user_id: ANA, name: 'Ana', status } as never]);
  await render(<PlayerActions player={ana!} />);
  expect(screen.queryAllByText('Chat')).toHaveLength(offers);
});

test.each([
  ['has been answered already', [200, [{ review_type: 1, tags: ['fair'], content: { body: 'Fun' } }]], 'Fun'],
  ['has not been answered', [200, []], 'Enjoyed playing with Ana?'],
  ['may have been answered', [503], null],
] as [string, Answer, string | null][])('the review prompt, when it %s', async (_, reviews, text) => {
  answers = { 'GET /reviews': reviews, 'GET /reviews/eligibility': [200, { is_eligible: true }] };
  const [ana] = states.players.merge([{ user_id: ANA, name: 'Ana' } as never]);
  await render(<ReviewPlayerCard targetUser={ana!} shouldHideLoader isViewingOther />);
  if (text) expect(await screen.findByText(text)).toBeTruthy();
  else expect(screen.toJSON()).toBeNull();
});

test('a profile does not wait for reviews that take long', async () => {
  jest.spyOn(services.playerReview, 'getReviews').mockReturnValueOnce(new Promise(() => {}));
  const [ana] = states.players.merge([{ user_id: ANA, name: 'Ana' } as never]);
  await render(<PlayerProfileContent player={ana!} />);
  expect(await screen.findByText('Communities', {}, { timeout: 10_000 })).toBeTruthy();
});

test('a password counts as changed only once the server has accepted it', async () => {
  const said: string[] = [];
  services.app.ui.setIndicatorRef({ alertMessage: (text) => said.push(text), onRemove() {} });
  const typed = jest.fn<string, []>();
  services.app.ui.setPromptRef({ show: ({ buttons }) => buttons!.at(-1)!.action!(typed()) });
  states.user.role = UserRole.Admin;
  const [ana] = states.players.merge([{ user_id: ANA, name: 'Ana' } as never]);
  const change = async (password: string, status: number) => {
    answers[`PUT /users/${ANA}`] = [status];
    typed.mockReturnValue(password);
    new PlayerMenu(ana!).options.at(-1)!.action!();
    await waitFor(() => expect(said).toHaveLength(1));
    return said.pop();
  };
  expect(await change('secret7', 500)).toBe('Something went wrong. Please try again.');
  expect(await change(' secret7 ', 200)).toBe('Updated');
});
