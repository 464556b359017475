import {
  CompetitionDrawFormatType as Draw,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionParticipantType,
  CompetitionReferenceType,
  CompetitionStatus,
  CompetitionTeamStatus,
  GroupUserStatus,
  GroupVisibility,
} from 'contract';
import { configure } from 'mobx';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { Group } from '~/stores/groups';
import { competitionWith, NOW, type Situation } from '../../../../test/records/competitionSituations';
import type { CompetitionPage } from '../detail/CompetitionPage';
import { teamCardRoster } from './teamRoster';
import { staffOptions } from './adding';
import { contactAdmins, emptyView } from './lists/emptyView';
import { type ListKey, LISTS } from './lists/rows';
import { ParticipantsModel } from './ParticipantsModel';
import { movedSeeds } from './people';
import { tabsOf, teamTabsOf } from './tabs';

const { Started, Ended } = CompetitionStatus;
const { Confirmed, Forfeit, Pending, Withdrawn } = CompetitionTeamStatus;
const admin = { own: { is_admin: true } };
const singles = { participant_type: CompetitionParticipantType.SinglePlayer, participant_max_count: 8 };
const teamsOf = (...teams: object[]) => ({
  teams: teams.map((team, index) => ({ id: `t${index + 1}`, status: Confirmed, ...team })),
});
const mixed = teamsOf({}, { status: Pending }, { status: Withdrawn }, { status: Forfeit });

beforeAll(() => {
  i18n.init('en');
  configure({ enforceActions: 'never' });
});

test.each<[Situation, string]>([
  [{}, 'Staff • 0, Teams • 2, Free agents, Spectators'],
  [admin, 'Staff • 1, Teams • 2!, Free agents, Spectators, Invited'],
  [{ own: { status: Status.Invited } }, 'Staff • 0, Teams • 2, Free agents, Spectators, Invited • 1'],
  [{ status: Started }, 'Staff • 0, Teams • 2, Spectators'],
  [{ ...admin, status: Ended }, 'Staff • 1, Teams • 2, Free agents, Spectators'],
  [
    { ...singles, own: { is_admin: true, role: Role.Spectator, status: Status.Requested } },
    'Staff • 1, Confirmed • 1/8, Pending • 1!, Spectators!, Withdrawn • 1, Invited',
  ],
  [{ ...singles, status: Started }, 'Staff • 0, Confirmed • 1/8, Spectators, Withdrawn • 1'],
])('tabs and review dots for %j', (situation, expected) => {
  const tabs = tabsOf(
    competitionWith({ participant_type: CompetitionParticipantType.Team, ...mixed, ...situation }),
  );
  expect(tabs.map(({ title, needReviews }) => title + (needReviews ? '!' : '')).join(', ')).toBe(expected);
});

test.each<[Situation, string]>([
  [{}, 'confirmed pending'],
  [{ memberships: [{ status: Status.Invited }] }, 'your_team confirmed pending'],
  [{ own: { role: Role.FreeAgent } }, 'your_team confirmed pending'],
  [{ status: Started, team: { status: Withdrawn } }, 'confirmed withdrawn'],
  [{ ...admin, status: Started }, 'confirmed pending'],
])('team sub-tabs for %j', (situation, expected) => {
  expect(
    teamTabsOf(competitionWith(situation), 'confirmed')
      .map(({ key }) => key)
      .join(' '),
  ).toBe(expected);
});

test.each([CompetitionParticipantType.Team, CompetitionParticipantType.SinglePlayer])(
  'a linked tab that vanishes falls back to the confirmed list and stays there (type %d)',
  (participant_type) => {
    const competition = competitionWith({ participant_type, team: { status: Withdrawn } });
    const model = new ParticipantsModel(competition);
    const stop = model.watch({
      loader: { isSettled: true },
      onSubtab: (_: string, show: (subtab: string) => void) => (show('teams_withdrawn'), () => {}),
    } as unknown as CompetitionPage);
    const lists = [Withdrawn, Pending, Withdrawn].map((status) => {
      competition.getTeam('t1')!.status = status;
      return model.list;
    });
    stop();
    expect(lists).toEqual(['withdrawn', 'confirmed', 'confirmed']);
  },
);

const draw = teamsOf(
  { last_status_at: 3, seed: 1, group: 'B' },
  { last_status_at: 1, seed: 4, group: 'A', status: Forfeit },
  { last_status_at: 2, seed: 2 },
  { status: Pending },
);

test.each<[Situation, string]>([
  [{}, 't2 t3 t1'],
  [{ draw_format: Draw.DoubleElimination }, 't1 t3 t2'],
  [{ draw_format: Draw.SinglePoolPlay }, 't2 t3 t1'],
  [{ draw_format: Draw.SinglePoolPlay, ...admin }, 't3 pool-A t2 pool-B t1'],
  [{ draw_format: Draw.SinglePoolPlay, status: Started }, 't3 pool-A t2 pool-B t1'],
])('order of the confirmed list for %j', (situation, expected) => {
  const rows = LISTS.confirmed(competitionWith({ show_groups: false, ...draw, ...situation }));
  expect(rows.map(({ key }) => key).join(' ')).toBe(expected);
});

test.each<[number[], string, -1 | 1, string | undefined]>([
  [[1, 2, 4, 5], 't3', -1, 't1=1 t3=2 t2=3 t4=4'],
  [[0, 0, 2, 2], 't3', 1, 't1=1 t2=2 t4=3 t3=4'],
  [[2, 1], 't2', -1, undefined],
  [[2, 1], 't1', 1, undefined],
])('with seeds %j, moving %s by %d swaps it with its neighbour only', (seeds, id, step, expected) => {
  const competition = competitionWith({
    draw_format: Draw.DoubleElimination,
    ...teamsOf(...seeds.map((seed) => ({ seed }))),
  });
  const moved = movedSeeds(competition, competition.getTeam(id)!, step);
  expect(moved?.map(({ team_id, seed }) => `${team_id}=${seed}`).join(' ')).toBe(expected);
});

/** Team t1 with members p1 (the user) to pN, of whom the last is captain. */
function withMembers(size: number, situation: Situation) {
  const ids = Array.from({ length: size }, (_, index) => index + 1);
  const { User } = CompetitionParticipantReferenceType;
  return competitionWith({
    participants: ids.map((n) => ({ id: `p${n}`, reference_type: User, reference_id: 6 + n })),
    team_members: ids.map((n) => ({
      id: `m${n}`,
      competition_participant_id: `p${n}`,
      team_id: 't1',
      status: Status.Approved,
      is_captain: n === size,
    })),
    participant_min_size: 3,
    participant_max_size: 6,
    ...situation,
  });
}

test.each<[number, Situation, string, object | undefined]>([
  [2, {}, 'p2 p1', { isShort: true, num: 1 }],
  [4, {}, 'p4 p1 p2 p3', { isShort: false, num: 2 }],
  [5, {}, 'p5 p1 p2 +2', { isShort: false, num: 1 }],
  [5, { lock_registration: true }, 'p5 p1 p2 p3 p4', undefined],
  [10, {}, 'p10 p1 p2 p3 p4 p5 p6 p7 +2', undefined],
])('the card of a team of %d with %j', (size, situation, faces, vacancy) => {
  const competition = withMembers(size, situation);
  const card = teamCardRoster(competition, competition.getTeam('t1')!);
  expect(card.faces.map(({ id, count }) => (count ? `+${count}` : id)).join(' ')).toBe(faces);
  expect(card.vacancy).toEqual(vacancy);
});

test('the own team fills up with open slots, and skips members whose participant is gone', () => {
  const competition = withMembers(3, {});
  competition.participants = competition.participants.filter(({ id }) => id !== 'p2');
  const cells = LISTS.your_team(competition).flatMap((row) => (row.type === 'cards' ? row.cells : []));
  expect(cells).toMatchObject([
    { participant: { id: 'p3' } },
    { participant: { id: 'p1' } },
    { type: 'openSlot', isOptional: false, hasDivider: true },
    ...Array.from({ length: 3 }, () => ({ type: 'openSlot', isOptional: true, hasDivider: false })),
  ]);
});

test.each<[ListKey, Situation, string | undefined, string | undefined]>([
  ['your_team', {}, "You're not on a team yet.", 'findOrCreateTeam'],
  ['your_team', { lock_registration: true }, "You're not on a team yet.", undefined],
  ['your_team', { registration_start: NOW + 25 * 3600 }, 'Registration opens in 25 hours', undefined],
  ['your_team', { status: Started }, "You're not on a team yet.", undefined],
  ['your_team', { own: { is_eligible: false } }, undefined, undefined],
  ['confirmed', singles, 'No confirmed players yet.', undefined],
  ['free_agent', admin, 'No free agents yet.', 'invite'],
  ['invited', { ...admin, status: Ended }, 'No open invites.', undefined],
])('the empty %s list for %j', (list, situation, text, buttons) => {
  const view = emptyView(competitionWith(situation), list, NOW);
  expect([view?.text, view?.buttons]).toEqual([text, buttons]);
});

test('an ineligible organiser messages the other organisers, or is told that there are none', () => {
  const post = jest.spyOn(stores.services.navigation, 'post').mockResolvedValue();
  const prompt = jest.spyOn(stores.services.app.ui, 'prompt').mockImplementation();
  const competition = withMembers(2, {});
  competition.getParticipant('p1')!.isAdmin = true;
  contactAdmins(competition);
  competition.getParticipant('p2')!.isAdmin = true;
  contactAdmins(competition);
  expect(prompt).toHaveBeenCalledTimes(1);
  expect(post.mock.calls).toEqual([['/overlays/chats/by-participants/7,8']]);
});

test.each([
  ['a public club', GroupVisibility.Public, undefined, 1],
  ['a private club of theirs', GroupVisibility.Private, GroupUserStatus.Member, 1],
  ['a private club that they have left', GroupVisibility.Private, undefined, 0],
])('staff are offered only from a club that the organiser can see: %s', (_, visibility, status, count) => {
  const { groups } = stores.states;
  const user = status && { user_id: 7, status };
  groups.groups = [new Group(stores.states, { id: 5, visibility, user })];
  const references = [{ id: 'r', reference_type: CompetitionReferenceType.Group, reference_id: 5 }];
  expect(staffOptions(competitionWith({ ...admin, references }))).toHaveLength(count);
  groups.groups = [];
});
