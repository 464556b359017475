import { randomUUID } from 'node:crypto';
import {
  CompetitionDrawFormatType,
  CompetitionMatchParticipantStatus,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
  CompetitionStatus,
  CompetitionTeamStatus,
} from '../../contract/index.ts';
import type { ApiCompetition } from '../api/competitions';
import type { ApiUser } from '../api/user';
import type { NotificationRow } from './NotificationRow';
import { inHours, ROUTES, type Scene } from './Scene';

const row = (kind: string, title: RegExp, cause: NotificationRow['cause'], more?: Partial<NotificationRow>) =>
  ({ kind, title, cause, route: ROUTES.competition, ...more }) satisfies NotificationRow;

const signUp = (user: ApiUser, { path }: ApiCompetition, role: Role) =>
  user.send('POST', `${path}/participants`, { role, status: Status.Approved });

const addToTeam = (by: ApiUser, user: ApiUser, { path, teams }: ApiCompetition, status: Status) =>
  by.send('POST', `${path}/teams/${teams.find(({ name }) => name === 'Team 1')!.id}/members`, {
    members: [{ player_id: user.id, status }],
  });

const start = (admin: ApiUser, { path }: ApiCompetition) =>
  admin.send('PUT', `${path}/status`, { status: CompetitionStatus.Started });

const APPROVES_SPECTATORS = { fields: { auto_approve_spectators: false } };

/** The reader signs up, and the organiser changes that entry. */
const decided =
  (role: Role, ...changes: object[]) =>
  async (scene: Scene) => {
    const competition = await scene.competition(scene.other, APPROVES_SPECTATORS);
    const { id } = await signUp(scene.reader, competition, role);
    for (const change of changes)
      await scene.other.send('PUT', `${competition.path}/participants/${id}`, change);
  };

/** `referee` is put on the first match of a running competition. Resolves to the paths of both. */
async function refereed(scene: Scene, admin: ApiUser, referee: ApiUser) {
  const competition = await scene.competition(admin, { fields: { auto_approve_spectators: true } });
  const { path } = competition;
  const { id } = await signUp(referee, competition, Role.Spectator);
  await admin.send('PUT', `${path}/participants/${id}`, { is_referee: true });
  await start(admin, competition);
  const { matches } = await admin.send('GET', path);
  const match = `${path}/matches/${matches[0].id}`;
  const duty = `${match}/participants/${randomUUID()}`;
  await admin.send('PUT', duty, { competition_participant_id: id, is_referee: true });
  await scene.settle();
  return { match, duty, entry: `${path}/participants/${id}` };
}

/** The reader's match gets a time, and is changed afterwards. Resolves to its path. */
async function planned(scene: Scene, change?: object, admin = scene.other): Promise<string> {
  const { path } = await scene.competition(admin, {
    state: 'started',
    players: [admin === scene.reader ? [scene.reader, scene.other] : [scene.reader]],
  });
  const { matches } = await admin.send('GET', path);
  const match = `${path}/matches/${matches[0].id}`;
  for (const each of [{ start_datetime: inHours(30) }, change]) {
    if (each) await admin.send('PUT', match, each);
    await scene.settle();
  }
  return match;
}

const { Available, Unavailable } = CompetitionMatchParticipantStatus;

/** A player in the reader's team answers whether they can come to its match, and then changes their mind. */
const answeredMatch =
  (...answers: CompetitionMatchParticipantStatus[]) =>
  async (scene: Scene) => {
    const match = await planned(scene, {}, scene.reader);
    const { participants } = await scene.other.send('GET', match.split('/matches')[0]!);
    const own = participants.find((each: { reference_id: number }) => each.reference_id === scene.other.id);
    for (const status of answers) {
      const answer = { competition_participant_id: own.id, status };
      await scene.other.send('PUT', `${match}/participants/${randomUUID()}`, answer);
      await scene.settle();
    }
  };

const MATCHES = { tab: /^Matches/, text: 'Team 2' };
const YOUR_TEAM = { tab: /^Your team/, text: 'Team 1' };

export default [
  row('publishedCompetition', /has a new competition/, async (scene) =>
    scene.competition(scene.other, {
      fields: { references: [{ reference_id: (await scene.joinedClub()).id }] },
    }),
  ),
  row('startedCompetition', /has started/, (scene) => scene.enteredCompetition('started'), {
    tab: /^Matches/,
    text: 'Team 2',
  }),
  row(
    'startedMatches',
    /has started: The draw is out/,
    async (scene) => {
      const competition = await scene.competition(scene.other, { fields: { auto_approve_spectators: true } });
      await signUp(scene.reader, competition, Role.Spectator);
      await start(scene.other, competition);
    },
    MATCHES,
  ),
  row('startedWithoutYou', /No spot this time/, async (scene) => {
    const competition = await scene.competition(scene.other);
    await signUp(scene.reader, competition, Role.FreeAgent);
    await start(scene.other, competition);
  }),
  row('endedCompetition', /is over/, (scene) => scene.enteredCompetition('ended'), {
    tab: /^Results/,
    text: 'Team 1',
  }),
  row('cancelledCompetition', /was canceled/, (scene) => scene.enteredCompetition('cancelled')),
  row('restartedCompetition', /starting over/, async (scene) =>
    scene.other.send('PUT', `${(await scene.enteredCompetition('started')).path}/restart`, {}),
  ),
  row('invitedToCompetition', /invited you to compete/, async (scene) => {
    const { path } = await scene.competition(scene.other);
    await scene.other.send('POST', `${path}/participants`, { reference_id: scene.reader.id });
  }),
  row(
    'joinedCompetition',
    /signed up/,
    async (scene) => signUp(scene.other, await scene.competition(scene.reader), Role.FreeAgent),
    { tab: /^Free agent/, text: 'Marcus' },
  ),
  row(
    'askedToWatch',
    /wants to watch/,
    async (scene) =>
      signUp(scene.other, await scene.competition(scene.reader, APPROVES_SPECTATORS), Role.Spectator),
    { tab: /^Spectator/, text: 'Marcus' },
  ),
  row('letIntoCompetition', /You're in/, decided(Role.Spectator, { status: Status.Approved })),
  row('newStaff', /helping run/, decided(Role.FreeAgent, { is_referee: true }), {
    tab: /^Staff/,
    text: 'Marcus',
  }),
  row('tookOverCompetition', /You now run/, (scene) =>
    scene.closedAccount((admin) => scene.competition(admin, { players: [[scene.reader]] })),
  ),
  row('noLongerStaff', /no longer helping/, async (scene) => {
    const competition = await scene.competition(scene.other);
    const { id } = await signUp(scene.reader, competition, Role.FreeAgent);
    for (const is_referee of [true, false])
      await scene.other.send('PUT', `${competition.path}/participants/${id}`, { is_referee });
  }),
  row('notInCompetition', /off the list/, decided(Role.FreeAgent, { status: Status.Declined })),
  row('declinedRequest', /didn't accept/, decided(Role.Spectator, { status: Status.Declined })),
  row('notEligible', /marked as not eligible/, decided(Role.FreeAgent, { is_eligible: false })),
  row(
    'eligible',
    /eligible after all/,
    decided(Role.FreeAgent, { is_eligible: false }, { is_eligible: true }),
  ),
  row('teamOut', /is out of/, async (scene) => {
    const { path, teams } = await scene.enteredCompetition();
    const { id } = teams.find(({ name }) => name === 'Team 1')!;
    await scene.other.send('PUT', `${path}/teams/${id}`, { status: CompetitionTeamStatus.Withdrawn });
  }),
  row(
    'withdrawnTeam',
    /Team 1 withdrew/,
    async (scene) => {
      const { path, teams } = await scene.competition(scene.reader, { players: [[scene.other]] });
      const { id } = teams.find(({ name }) => name === 'Team 1')!;
      await scene.other.send('PUT', `${path}/teams/${id}`, { status: CompetitionTeamStatus.Withdrawn });
    },
    { tab: /^Confirmed/, text: 'Team 2' },
  ),
  row(
    'leftTeam',
    /can't play for Team 1/,
    async (scene) => {
      const competition = await scene.competition(scene.reader, { players: [[scene.reader, scene.other]] });
      const { participants } = await scene.other.send('GET', competition.path);
      const own = participants.find((each: { reference_id: number }) => each.reference_id === scene.other.id);
      const team = competition.teams.find(({ name }) => name === 'Team 1')!;
      await scene.other.send('DELETE', `${competition.path}/teams/${team.id}/members/${own.id}`);
    },
    YOUR_TEAM,
  ),
  row(
    'newTeammate',
    /is playing for Team 1/,
    async (scene) => {
      const state = { state: 'started', players: [[scene.reader]] } as const;
      await addToTeam(scene.other, scene.other, await scene.competition(scene.other, state), Status.Approved);
    },
    YOUR_TEAM,
  ),
  row('notOnTeam', /not on Team 1/, async (scene) => {
    const competition = await scene.competition(scene.other);
    await addToTeam(scene.reader, scene.reader, competition, Status.Requested);
    await addToTeam(scene.other, scene.reader, competition, Status.Approved);
    const { participants } = await scene.other.send('GET', competition.path);
    const own = participants.find((each: { reference_id: number }) => each.reference_id === scene.reader.id);
    const team = competition.teams.find(({ name }) => name === 'Team 1')!;
    await scene.other.send('DELETE', `${competition.path}/teams/${team.id}/members/${own.id}`);
  }),
  row('changedCompetition', /has changed/, async (scene) => {
    const { path } = await scene.enteredCompetition();
    await scene.other.send('PUT', path, { start_datetime: inHours(30), location: { name: 'Pier courts' } });
    await scene.settle();
  }),
  row(
    'newDraw',
    /has a new draw/,
    async (scene) => {
      const format = { draw_format: CompetitionDrawFormatType.SingleElimination };
      const { path, teams } = await scene.enteredCompetition('started', { format });
      const seeds = teams.toReversed().map(({ id: team_id }, index) => ({ team_id, seed: index + 1 }));
      await scene.other.send('PUT', `${path}/teams/seeds`, seeds);
      await scene.settle();
    },
    MATCHES,
  ),
  row('matchTime', /^(Team 1 vs Team 2|Team 2 vs Team 1):/, (scene) => planned(scene), MATCHES),
  row('newMatchTime', /has a new time/, (scene) => planned(scene, { start_datetime: inHours(32) }), MATCHES),
  row('newCourt', /has a new court/, (scene) => planned(scene, { sublocation_idx: 1 }), MATCHES),
  row('postponedMatch', /is postponed/, (scene) => planned(scene, { start_datetime: null }), MATCHES),
  row('absentPlayer', /can't make it/, answeredMatch(Unavailable), MATCHES),
  row('returningPlayer', /can make it after all/, answeredMatch(Unavailable, Available), MATCHES),
  row('refereeing', /^You referee Team/, (scene) => refereed(scene, scene.other, scene.reader), MATCHES),
  row(
    'noLongerRefereeing',
    /^You no longer referee/,
    async (scene) => {
      const { duty } = await refereed(scene, scene.other, scene.reader);
      await scene.other.send('PUT', duty, { is_referee: false });
      await scene.settle();
    },
    MATCHES,
  ),
  row(
    'lostReferee',
    /can't referee:/,
    async (scene) => {
      const { entry } = await refereed(scene, scene.reader, scene.other);
      await scene.other.send('DELETE', entry);
    },
    MATCHES,
  ),
  row(
    'removedMatch',
    /is off:/,
    async (scene) => {
      const { id: competition_id, path, teams } = await scene.enteredCompetition('started');
      const [team1, team2] = teams.map((team) => team.id);
      const { id } = await scene.other.send('POST', '/competitions/matches', {
        competition_id,
        team1,
        team2,
      });
      await scene.other.send('PUT', `${path}/matches/${id}`, { start_datetime: inHours(30) });
      await scene.settle();
      await scene.other.send('DELETE', `/competitions/matches/${id}`);
      await scene.settle();
    },
    { tab: /^Matches/ },
  ),
  row(
    'newMatchTimes',
    /have new times/,
    async (scene) => {
      const { id, path, teams } = await scene.enteredCompetition('started');
      const [team1, team2] = teams.map((team) => team.id);
      await scene.other.send('POST', '/competitions/matches', { competition_id: id, team1, team2 });
      const { matches } = await scene.other.send('GET', path);
      for (const match of matches)
        await scene.other.send('PUT', `${path}/matches/${match.id}`, { start_datetime: inHours(30) });
      await scene.settle();
    },
    MATCHES,
  ),
  row(
    'newTeam',
    /wants to play/,
    async (scene) =>
      scene.other.send('POST', `${(await scene.competition(scene.reader)).path}/teams`, {
        name: 'Latecomers',
      }),
    { tab: /^Pending/, text: 'Latecomers' },
  ),
  row('confirmedTeam', /is confirmed/, (scene) => scene.enteredCompetition(), YOUR_TEAM),
  row(
    'confirmedTeam',
    /is confirmed.*See who plays when/,
    async (scene) => {
      const { path, teams } = await scene.enteredCompetition('started');
      const team = `${path}/teams/${teams.find(({ name }) => name === 'Team 1')!.id}`;
      for (const status of [CompetitionTeamStatus.Forfeit, CompetitionTeamStatus.Confirmed])
        await scene.other.send('PUT', team, { status });
    },
    { ...MATCHES, state: 'started' },
  ),
  row('unconfirmedTeam', /isn't confirmed anymore/, async (scene) => {
    const { path, teams } = await scene.enteredCompetition();
    await scene.other.send('PUT', `${path}/teams/${teams[0]!.id}`, { status: CompetitionTeamStatus.Pending });
  }),
  row(
    'invitedToTeam',
    /wants you on/,
    async (scene) =>
      addToTeam(scene.other, scene.reader, await scene.competition(scene.other), Status.Invited),
    YOUR_TEAM,
  ),
  row(
    'askedToJoinTeam',
    /wants to join/,
    async (scene) => {
      const competition = await scene.competition(scene.reader, { players: [[scene.reader]] });
      await addToTeam(scene.other, scene.other, competition, Status.Requested);
    },
    { ...YOUR_TEAM, text: 'Marcus' },
  ),
  row(
    'askedToJoinTeam',
    /wants to join Latecomers/,
    async (scene) => {
      const { path } = await scene.competition(scene.reader);
      const { id } = await scene.reader.send('POST', `${path}/teams`, { name: 'Latecomers' });
      await scene.other.send('POST', `${path}/teams/${id}/members`, {
        members: [{ player_id: scene.other.id }],
      });
    },
    { state: 'reserved team', tab: /^Pending/, text: 'Latecomers' },
  ),
  row(
    'joinedTeam',
    /playing for/,
    async (scene) => {
      const competition = await scene.competition(scene.other);
      await addToTeam(scene.reader, scene.reader, competition, Status.Requested);
      await addToTeam(scene.other, scene.reader, competition, Status.Approved);
    },
    YOUR_TEAM,
  ),
  row(
    'joinedPendingTeam',
    /playing for/,
    async (scene) => {
      const competition = await scene.competition(scene.other);
      const { id } = competition.teams.find(({ name }) => name === 'Team 1')!;
      const status = CompetitionTeamStatus.Pending;
      await scene.other.send('PUT', `${competition.path}/teams/${id}`, { status });
      await addToTeam(scene.reader, scene.reader, competition, Status.Requested);
      await addToTeam(scene.other, scene.reader, competition, Status.Approved);
    },
    YOUR_TEAM,
  ),
];
