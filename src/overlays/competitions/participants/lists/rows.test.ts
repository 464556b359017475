import {
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionParticipantType,
  CompetitionTeamIsPaid,
  CompetitionTeamStatus as TeamStatus,
} from 'contract';
import stores from '~/stores';
import { Competition } from '~/stores/competitions';
import { createCompetition, loadCompetition } from '../../../../../test/api/competitions';
import type { ApiUser } from '../../../../../test/api/user';
import { as } from '../../../../../test/pages';
import { tabsOf, teamTabsOf } from '../tabs';
import { type ListKey, LISTS, type Row } from './rows';

const { Approved, Invited, Requested } = Status;
const { User } = CompetitionParticipantReferenceType;

function peopleIn(competition: Competition, row: Row) {
  if (row.type === 'freeAgent') return [row.participant];
  if (row.type === 'cards')
    return row.cells.flatMap((cell) => ('participant' in cell ? cell.participant : []));
  if (row.type !== 'entry') return [];
  const { id } = row.team;
  if (competition.isSinglePlayer) return [competition.getSinglePlayer(id)];
  return competition.getApprovedMembers(id).map(({ participant }) => participant);
}

/** Every place where the viewer finds this user. "Your team" only repeats a team of another list. */
function listsOf(competition: Competition, userId: number): ListKey[] {
  return tabsOf(competition)
    .flatMap(({ key }): ListKey[] =>
      key === 'teams' ? teamTabsOf(competition, 'confirmed').map((tab) => tab.key) : [key],
    )
    .filter((list) => list !== 'your_team')
    .flatMap((list) =>
      LISTS[list](competition)
        .flatMap((row) => peopleIn(competition, row))
        .filter((person) => person?.referenceId === userId)
        .map(() => list),
    );
}

async function setUp(participant_type: CompetitionParticipantType) {
  const [marcus, omar] = [await as('marcus'), await as('omar')];
  const { id, path } = await createCompetition(marcus, { teams: 0, fields: { participant_type } });
  stores.states.user.userId = marcus.id;
  const load = async () => new Competition(stores.states, await loadCompetition(marcus, id));
  const entryId = async () => (await load()).getParticipantOfUser(omar.id)!.id;
  const teamPath = async () => `${path}/teams/${(await load()).teams.at(-1)!.id}`;
  const enter = (sender: ApiUser, role: Role, status: Status) =>
    sender.send('POST', `${path}/participants`, {
      reference_type: User,
      reference_id: omar.id,
      role,
      status,
    });
  const change = async (fields: object) =>
    marcus.send('PUT', `${path}/participants/${await entryId()}`, fields);
  const setTeam = async (status: TeamStatus) => marcus.send('PUT', await teamPath(), { status });
  const addMember = async (sender: ApiUser, status: Status) =>
    sender.send('POST', `${await teamPath()}/members`, { members: [{ player_id: omar.id, status }] });
  const steps = {
    'is invited': () => enter(marcus, Role.Player, Invited),
    'asks to watch': () => enter(omar, Role.Spectator, Requested),
    'is approved': () => change({ status: Approved }),
    'signs up as a free agent': () => enter(omar, Role.FreeAgent, Approved),
    'is marked ineligible': () => change({ is_eligible: false }),
    'is marked eligible': () => change({ is_eligible: true }),
    'is made a free agent': () => change({ role: Role.FreeAgent }),
    'is made a spectator': () => change({ role: Role.Spectator }),
    'is invited by a new team': () =>
      marcus.send('POST', `${path}/teams`, {
        name: 'Owls',
        members: [{ player_id: omar.id, status: Invited }],
      }),
    'is assigned to the team': () => addMember(marcus, Approved),
    'accepts the place': () => addMember(omar, Approved),
    'enters a team of his own': () =>
      omar.send('POST', `${path}/teams`, {
        name: 'Kites',
        members: [{ player_id: omar.id, status: Approved }],
      }),
    'is taken out of the team': async () =>
      marcus.send('DELETE', `${await teamPath()}/members/${await entryId()}`),
    'is confirmed': () => setTeam(TeamStatus.Confirmed),
    withdraws: () => setTeam(TeamStatus.Withdrawn),
    'is reactivated': () => setTeam(TeamStatus.Pending),
    'has paid': async () => marcus.send('PUT', await teamPath(), { is_paid: CompetitionTeamIsPaid.Paid }),
    leaves: async () => omar.send('DELETE', `${path}/participants/${await entryId()}`),
  };
  return { steps, lists: async () => listsOf(await load(), omar.id) };
}

type Step = keyof Awaited<ReturnType<typeof setUp>>['steps'];

test.each<[keyof typeof CompetitionParticipantType, [Step, ListKey][]]>([
  [
    'Team',
    [
      ['asks to watch', 'spectator'],
      ['is approved', 'spectator'],
      ['signs up as a free agent', 'free_agent'],
      ['is marked ineligible', 'free_agent'],
      ['is marked eligible', 'free_agent'],
      ['is invited by a new team', 'free_agent'],
      ['is assigned to the team', 'pending'],
      ['is confirmed', 'confirmed'],
      ['withdraws', 'withdrawn'],
      ['enters a team of his own', 'pending'],
      ['is made a free agent', 'free_agent'],
      ['is assigned to the team', 'pending'],
      ['is taken out of the team', 'spectator'],
      ['enters a team of his own', 'pending'],
      ['has paid', 'pending'],
      ['leaves', 'withdrawn'],
    ],
  ],
  [
    'SinglePlayer',
    [
      ['is invited', 'invited'],
      ['is invited by a new team', 'pending'],
      ['accepts the place', 'pending'],
      ['is confirmed', 'confirmed'],
      ['withdraws', 'withdrawn'],
      ['is reactivated', 'pending'],
      ['is made a spectator', 'spectator'],
      ['enters a team of his own', 'pending'],
      ['has paid', 'pending'],
      ['leaves', 'withdrawn'],
    ],
  ],
])('%s competition: after each step a person is in exactly one list', async (type, story) => {
  const { steps, lists } = await setUp(CompetitionParticipantType[type]);
  for (const [step, list] of story) {
    await steps[step]();
    expect([step, await lists()]).toEqual([step, [list]]);
  }
});
