import {
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
} from '../../contract/index.ts';
import type { ApiCompetition } from '../api/competitions';
import type { ApiUser } from '../api/user';
import type { NotificationRow } from './NotificationRow';
import { ROUTES, type Scene } from './Scene';

const row = (kind: string, title: RegExp, cause: NotificationRow['cause'], more?: Partial<NotificationRow>) =>
  ({ kind, title, cause, route: ROUTES.competition, ...more }) satisfies NotificationRow;

const signUp = (user: ApiUser, { path }: ApiCompetition, role: Role) =>
  user.send('POST', `${path}/participants`, { role, status: Status.Approved });

const addToTeam = (by: ApiUser, user: ApiUser, { path, teams }: ApiCompetition, status: Status) =>
  by.send('POST', `${path}/teams/${teams.find(({ name }) => name === 'Team 1')!.id}/members`, {
    members: [{ player_id: user.id, status }],
  });

const APPROVES_SPECTATORS = { fields: { auto_approve_spectators: false } };

/** The reader signs up, and the organiser changes that entry. */
const decided = (role: Role, change: object) => async (scene: Scene) => {
  const competition = await scene.competition(scene.other, APPROVES_SPECTATORS);
  const { id } = await signUp(scene.reader, competition, role);
  await scene.other.send('PUT', `${competition.path}/participants/${id}`, change);
};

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
    'joinedTeam',
    /playing for/,
    async (scene) => {
      const competition = await scene.competition(scene.other);
      await addToTeam(scene.reader, scene.reader, competition, Status.Requested);
      await addToTeam(scene.other, scene.reader, competition, Status.Approved);
    },
    YOUR_TEAM,
  ),
];
