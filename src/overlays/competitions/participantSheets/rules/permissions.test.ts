import {
  CompetitionDrawFormatType,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionTeamIsPaid,
  CompetitionTeamStatus as TeamStatus,
} from 'contract';
import stores from '~/stores';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { type Cast, createRoster, type RosterOptions, signInCast } from '../../../../../test/api/roster';
import { as, signIn } from '../../../../../test/pages';
import { RosterActions } from '../RosterActions';
import type { Person } from './facts';
import {
  emptySlotActions,
  type PersonAction,
  personActions,
  teamDetailActions,
  yourTeamActions,
} from './permissions';

const VOLLEYBALL = 6;
const { Confirmed, Forfeit, Pending, Withdrawn } = TeamStatus;

interface Scene extends Person {
  competition: Competition;
  team: CompetitionTeam;
  actions: RosterActions;
}

/** Sends an action, and says how to see in the reloaded competition that it took effect. */
type Attempt = [send: (scene: Scene) => Promise<unknown>, tookEffect: (scene: Scene) => boolean];

const isGone = ({ competition, participant }: Scene) => !competition.getParticipant(participant.id);
const hasLeftTeam = ({ competition, member }: Scene) => !competition.teamMembers.includes(member!);
const changing = (change: Parameters<RosterActions['updateParticipant']>[1]): Attempt => [
  ({ actions, participant }) => actions.updateParticipant(participant, change),
  ({ participant }) =>
    Object.entries(change).every(([key, value]) => Reflect.get(participant, key) === value),
];
const changingMember = (change: Parameters<RosterActions['updateMember']>[1]): Attempt => [
  ({ actions, member }) => actions.updateMember(member!, change),
  ({ member }) => Object.entries(change).every(([key, value]) => Reflect.get(member!, key) === value),
];
const settingStatus = (statusOf: (scene: Scene) => TeamStatus): Attempt => {
  let wanted: TeamStatus;
  return [
    (scene) => scene.actions.setTeamStatus(scene.team, (wanted = statusOf(scene))),
    ({ team }) => team.status === wanted,
  ];
};
const deletingMember: Attempt = [({ actions, member }) => actions.deleteMember(member!), hasLeftTeam];
const deletingEntry: Attempt = [({ actions, participant }) => actions.deleteParticipant(participant), isGone];
const placing = (how: 'assignToTeam' | 'inviteToTeam'): Attempt => [
  ({ actions, participant, competition }) => actions[how](participant, competition.teams[1]!),
  ({ competition }) => competition.getTeamMembers(competition.teams[1]!.id).length === 1,
];

const PERSON_ATTEMPTS: Partial<Record<PersonAction, Attempt>> = {
  admin: changing({ isAdmin: true, status: Status.Approved }),
  referee: changing({ isReferee: true, status: Status.Approved }),
  eligible: changing({ isEligible: false }),
  paid: changing({ isPaid: true }),
  approveSpectator: changing({ status: Status.Approved }),
  declineSpectator: changing({ status: Status.Declined }),
  teamStatus: settingStatus(({ team }) => (team.isConfirmed ? Pending : Confirmed)),
  teamPaid: [
    ({ actions, team }) => actions.setTeamPaid(team, CompetitionTeamIsPaid.Paid),
    ({ team }) => team.isPaid === CompetitionTeamIsPaid.Paid,
  ],
  reactivate: settingStatus(() => Confirmed),
  forfeit: settingStatus(() => Forfeit),
  position: [
    ({ actions, member, competition }) =>
      actions.updateMember(member!, { positionId: competition.sport!.positions[0]!.id }),
    ({ member }) => member!.positionId !== null,
  ],
  captaincy: changingMember({ isCaptain: true }),
  approveMember: changingMember({ status: Status.Approved }),
  declineMember: deletingMember,
  cancelTeamInvitation: deletingMember,
  moveToFreeAgent: changing({ role: Role.FreeAgent, status: Status.Approved }),
  moveToSpectator: changing({ role: Role.Spectator, status: Status.Approved }),
  inviteToTeam: placing('inviteToTeam'),
  assignToTeam: placing('assignToTeam'),
  removeFromTeam: deletingMember,
  removeFromPlayers: [
    deletingMember[0],
    (scene) => !scene.competition.getTeam(scene.team.id) && !isGone(scene),
  ],
  removeFromSpectators: changing({ role: Role.Player }),
  removeFromCompetition: deletingEntry,
  editSpot: [
    ({ actions, participant }) => actions.editSpot(participant, { name: 'Ana' }),
    ({ participant }) => participant.name === 'Ana',
  ],
  swapSpot: [
    ({ actions, participant }) => actions.swapSpot(participant, cast.hanh.id),
    ({ competition, team }) =>
      competition
        .getApprovedMembers(team.id)
        .some(({ participant }) => participant?.referenceId === cast.hanh.id),
  ],
  removeSpot: deletingEntry,
};

const TEAM_ATTEMPTS: Record<string, Attempt | undefined> = {
  withdraw: settingStatus(() => Withdrawn),
  forfeit: settingStatus(() => Forfeit),
  unforfeit: settingStatus(() => Confirmed),
  reactivate: settingStatus(({ competition }) => (competition.isUserAdmin ? Confirmed : Pending)),
  delete: [
    ({ actions, team }) => actions.deleteTeam(team),
    ({ competition, team }) => !competition.getTeam(team.id),
  ],
  leave: [
    ({ actions, competition }) =>
      actions.updateParticipant(competition.userParticipant!, { role: Role.FreeAgent }),
    ({ competition }) => !competition.userTeam,
  ],
  join: [
    ({ actions, team }) => actions.joinTeam(team),
    ({ competition, team }) => competition.userTeam === team,
  ],
  reserve: [
    ({ actions, team }) => actions.reserveSpot({ name: 'Ana' }, team),
    ({ competition, team }) =>
      competition.getApprovedMembers(team.id).some(({ participant }) => participant?.name === 'Ana'),
  ],
};

/** "omar" is his membership, "@hanh" her entry as the other lists show it, "#sofia" hers on the spectators tab. */
type Subject = `${'' | '@' | '#'}${keyof Cast}` | 'spot';

let cast: Cast;
beforeEach(async () => (cast = await signInCast(as)));

const reload = async (id: string) =>
  (await stores.services.competitions.competition.loadCompetitionById(id)).model!;

async function setUp(options: RosterOptions, subject: Subject): Promise<Scene> {
  const { id, spotId, teamId } = await createRoster(cast, { ...options, fields: { sport_id: VOLLEYBALL } });
  const competition = await reload(id);
  const participant =
    subject === 'spot'
      ? competition.getParticipant(spotId)!
      : competition.getParticipantOfUser(cast[subject.replace(/[@#]/, '') as keyof Cast].id)!;
  const member = /[@#]/.test(subject)
    ? undefined
    : competition.teamMembers.find((each) => each.participant === participant);
  const team = member?.team ?? competition.getTeam(teamId)!;
  const isOnSpectatorTab = subject.startsWith('#');
  return {
    competition,
    participant,
    member,
    isOnSpectatorTab,
    team,
    actions: new RosterActions(competition),
  };
}

async function succeeds([send, tookEffect]: Attempt, scene: Scene): Promise<boolean> {
  await send(scene);
  await reload(scene.competition.id);
  return tookEffect(scene);
}

/** Tries each action in a competition of its own, and returns those that the server did not carry out. */
async function refusedOf(
  offered: readonly string[],
  attempts: Record<string, Attempt | undefined>,
  newScene: () => Promise<Scene>,
): Promise<string[]> {
  const refused = [];
  for (const action of new Set(offered)) {
    const attempt = attempts[action];
    if (attempt && !(await succeeds(attempt, await newScene()))) refused.push(action);
  }
  return refused;
}

const words = (list: string) => list.split(' ').filter(Boolean);
const STAFF = 'profile admin referee';
const MOVE = 'moveToFreeAgent moveToSpectator';
const started = { state: 'started' } as const;
const canceled = { state: 'canceled' } as const;
const singles = { isSingles: true };
const knockout = { format: { draw_format: CompetitionDrawFormatType.SingleElimination } };

// prettier-ignore
const PEOPLE: [viewer: keyof Cast, subject: Subject, options: RosterOptions, offered: string][] = [
  ['marcus', 'omar', {}, `${STAFF} eligible position captaincy ${MOVE} removeFromCompetition`],
  ['marcus', 'ida', started, `${STAFF} eligible position ${MOVE}`],
  ['marcus', 'linh', {}, `${STAFF} eligible approveMember declineMember ${MOVE} removeFromCompetition`],
  ['marcus', 'hanh', {}, `${STAFF} eligible cancelTeamInvitation inviteToTeam assignToTeam removeFromCompetition`],
  ['marcus', '@hanh', started, `${STAFF} eligible paid eligibleTeams moveToSpectator inviteToTeam assignToTeam`],
  ['marcus', '@sofia', {}, `${STAFF} approveSpectator declineSpectator removeFromCompetition`],
  ['marcus', '@marcus', {}, `profile referee eligible ${MOVE}`],
  ['marcus', 'spot', {}, 'eligible position editSpot removeSpot'],
  ['marcus', 'ida', singles, `${STAFF} eligible teamStatus teamPaid moveToSpectator removeFromCompetition`],
  ['marcus', 'ida', { ...singles, teamStatus: Withdrawn }, `${STAFF} eligible teamPaid reactivate moveToSpectator removeFromCompetition`],
  ['marcus', 'spot', { ...singles, ...started }, 'eligible teamPaid forfeit editSpot removeSpot'],
  ['marcus', 'ida', { ...singles, ...started }, `${STAFF} eligible teamPaid forfeit moveToSpectator`],
  ['marcus', 'ida', { ...singles, ...started, ...knockout }, `${STAFF} eligible teamPaid forfeit`],
  ['marcus', 'ida', canceled, ''],
  ['marcus', '@hanh', canceled, 'profile paid'],
  ['marcus', 'ida', { ...singles, ...canceled }, 'profile teamPaid'],
  ['marcus', 'ida', { ...singles, ...canceled, teamStatus: Withdrawn }, 'profile teamPaid'],
  ['marcus', 'omar', { admins: ['omar'] }, `${STAFF} eligible position captaincy ${MOVE} removeFromTeam`],
  ['marcus', 'omar', { ...singles, admins: ['omar'] }, `${STAFF} eligible teamStatus teamPaid moveToSpectator removeFromPlayers`],
  ['marcus', '#sofia', { admins: ['sofia'] }, `${STAFF} moveToFreeAgent inviteToTeam assignToTeam removeFromSpectators`],
  ['sofia', 'spot', { admins: ['sofia'] }, 'eligible position editSpot swapSpot removeSpot'],
  ['sofia', 'spot', { ...singles, state: 'played', admins: ['sofia'] }, 'eligible teamPaid forfeit editSpot swapSpot'],
  ['ida', 'omar', {}, 'profile position captaincy removeFromTeam'],
  ['ida', 'omar', started, 'profile position captaincy removeFromTeam'],
  ['ida', 'ida', {}, 'profile position'],
  ['ida', 'linh', {}, 'profile approveMember declineMember'],
  ['ida', 'linh', started, 'profile declineMember'],
  ['ida', 'hanh', {}, 'profile cancelTeamInvitation'],
  ['ida', 'spot', {}, 'position editSpot removeSpot'],
  ['ida', 'omar', { state: 'locked' }, ''],
  ['ida', '@hanh', {}, ''],
  ['omar', 'ida', {}, ''],
  ['omar', 'ida', { ...singles, ...canceled }, ''],
];

test.each(PEOPLE)(
  '%s on %s in %j: the server carries out all that is offered',
  async (viewer, subject, options, list) => {
    await signIn(viewer);
    const scene = await setUp(options, subject);
    expect(personActions(scene.competition, scene)).toEqual(words(list));
    expect(await refusedOf(words(list), PERSON_ATTEMPTS, () => setUp(options, subject))).toEqual([]);
  },
);

test('organizers see and clear the mark of a spectator who has paid, also once they have left', async () => {
  await signIn('marcus');
  const scene = await setUp({}, '@sofia');
  await scene.actions.updateParticipant(scene.participant, { isPaid: true });
  expect(personActions(scene.competition, scene)).toContain('paid');
  await scene.actions.updateParticipant(scene.participant, { status: Status.Declined });
  expect(personActions(scene.competition, scene)).toEqual(['profile', 'paid']);
});

test('a single player who has given up stays in a draw that has begun', async () => {
  await signIn('marcus');
  const scene = await setUp({ ...singles, ...started, ...knockout }, 'ida');
  await scene.actions.setTeamStatus(scene.team, Forfeit);
  expect(personActions(scene.competition, scene)).toEqual(words(`${STAFF} eligible teamPaid unforfeit`));
});

// prettier-ignore
const FORBIDDEN: [viewer: keyof Cast, subject: Subject, options: RosterOptions, actions: string][] = [
  ['ida', 'omar', {}, `admin referee eligible teamPaid ${MOVE} removeFromCompetition`],
  ['ida', 'ida', { teamStatus: Pending }, 'admin teamStatus'],
  ['ida', 'linh', started, 'approveMember'],
  ['ida', 'spot', singles, 'editSpot removeSpot'],
  ['ida', 'spot', {}, 'swapSpot'],
  ['ida', '#sofia', { admins: ['sofia'] }, 'removeFromSpectators'],
  ['ida', 'omar', { ...singles, admins: ['omar'] }, 'removeFromPlayers'],
  ['marcus', 'omar', { ...singles, state: 'played', admins: ['omar'] }, 'removeFromPlayers'],
  ['omar', 'spot', {}, 'position editSpot removeSpot'],
  ['omar', 'linh', {}, 'approveMember declineMember'],
  ['marcus', '@marcus', {}, 'removeFromCompetition'],
  ['marcus', 'ida', { ...singles, state: 'played' }, 'moveToSpectator'],
  ['marcus', 'spot', { ...singles, state: 'played' }, 'removeSpot'],
  ['marcus', 'ida', { ...singles, ...started }, 'teamStatus'],
];

test.each(FORBIDDEN)(
  '%s on %s in %j: what the server refuses is not offered',
  async (viewer, subject, options, list) => {
    await signIn(viewer);
    const scene = await setUp(options, subject);
    expect(personActions(scene.competition, scene).filter((action) => words(list).includes(action))).toEqual(
      [],
    );
    expect(await refusedOf(words(list), PERSON_ATTEMPTS, () => setUp(options, subject))).toEqual(words(list));
  },
);

// prettier-ignore
const TEAMS: [viewer: keyof Cast, options: RosterOptions, ownTeam: string, teamPage: string, openPlace: string][] = [
  ['ida', { teamStatus: Pending }, 'edit leave delete', 'delete', 'invite reserve'],
  ['ida', { teamStatus: Pending, isPaid: true }, 'edit leave delete', 'delete', 'invite reserve'],
  ['ida', {}, 'edit withdraw leave', '', 'invite reserve'],
  ['ida', { teamStatus: Withdrawn }, 'reactivate leave', 'reactivate', ''],
  ['ida', { state: 'locked' }, 'edit forfeit', '', ''],
  ['ida', { state: 'locked', teamStatus: Forfeit }, 'unforfeit', 'unforfeit', ''],
  ['ida', started, 'edit forfeit', 'forfeit', ''],
  ['ida', { ...started, teamStatus: Pending }, 'leave delete', '', ''],
  ['omar', {}, 'leave', '', ''],
  ['omar', started, '', '', ''],
  ['linh', { teamStatus: Pending }, '', '', ''],
  ['marcus', { teamStatus: Pending }, '', 'join delete edit', 'join assign invite reserve'],
  ['marcus', started, '', 'forfeit edit', 'assign invite reserve'],
  ['marcus', { ...started, teamStatus: Withdrawn }, '', 'reactivate edit', ''],
];

test.each(TEAMS)(
  "%s on Ida's team in %j: the server carries out all that is offered",
  async (viewer, options, ...lists) => {
    await signIn(viewer);
    const { competition, team } = await setUp(options, 'ida');
    const offered = [yourTeamActions, teamDetailActions, emptySlotActions].map((menu) =>
      menu(competition, team),
    );
    expect(offered).toEqual(lists.map(words));
    expect(await refusedOf(offered.flat(), TEAM_ATTEMPTS, () => setUp(options, 'ida'))).toEqual([]);
  },
);
