import {
  CompetitionMatchStatus,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamMemberStatus,
  CompetitionTeamStatus,
  MeetParticipantStatus,
  MeetPrivacy,
  MeetType,
} from 'contract';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { type Competition, CompetitionUIStatus } from '~/stores/competitions';
import { type Meet, MeetUserStatus } from '~/stores/meets';
import { matchesToGo, remainingText } from '../competitions/status';
import { answersTo } from '../content/MeetAnswers';
import { compactCompetitionPill } from './compactCompetitionPill';
import { compactMeetPill } from './compactMeetPill';
import { competitionPill } from './competitionPill';

beforeAll(() => i18n.init('en'));

const approved = { status: MeetParticipantStatus.Approved };
const { Confirmed, GroupRSVP, Guest, Hosting, Invited, Requested, Waitlisted } = MeetUserStatus;

test.each([
  [Confirmed, 'common:joining', 'common:joining'],
  [Waitlisted, 'common:waitlisted', 'common:waitlisted'],
  [Invited, 'common:invited', 'common:full'],
  [GroupRSVP, 'common:rsvp', 'common:full'],
  [Hosting, 'common:hosting', 'common:full'],
  [Guest, undefined, 'common:full'],
])('%s is labelled %s, and %s when the meet is full', (userStatus, open, full) => {
  const meet = { type: MeetType.Managed, numPlayers: 2, participants: [approved], userStatus };
  expect(compactMeetPill(meet as unknown as Meet)?.i18nKey).toBe(open);
  expect(compactMeetPill({ ...meet, participants: [approved, approved] } as unknown as Meet)?.i18nKey).toBe(
    full,
  );
  expect(compactMeetPill({ ...meet, isSendingAnswer: true } as unknown as Meet)?.i18nKey).toBe(
    'common:sending',
  );
});

test('an upcoming meet offers RSVP options', () => {
  const soon = getCurrentTimestamp() + 60;
  const answers = (userStatus: MeetUserStatus, own: object = {}) =>
    answersTo({
      privacy: MeetPrivacy.Public,
      startDateTime: soon,
      userStatus,
      ...own,
    } as unknown as Meet).map(({ i18nKey }) => i18nKey);
  expect(answers(Invited)).toEqual(['common:decline', 'common:accept']);
  expect(answers(GroupRSVP)).toEqual(['common:cantGo', 'common:request_join.short']);
  expect(answers(Requested)).toEqual(['common:cancel_request']);
  expect(answers(Guest)).toEqual(['common:request_join.short']);
  expect(answers(Guest, { autoApproval: false })).toEqual(['common:request_join']);
  expect(answers(Guest, { privacy: MeetPrivacy.Private })).toEqual([]);
  expect(answers(Confirmed)).toEqual([]);
  expect(answers(Invited, { startDateTime: soon - 120 })).toEqual([]);
});

const { FreeAgent, Player, Spectator } = CompetitionParticipantRole;
const { Approved, Requested: Asked } = CompetitionParticipantStatus;
const confirmed = { status: CompetitionTeamStatus.Confirmed };
const pending = { status: CompetitionTeamStatus.Pending };
const player = { id: 'me', role: Player, status: Approved };
const wanted = { competitionParticipantId: 'me', status: CompetitionTeamMemberStatus.Invited };

test.each([
  ['common:cancelled', { status: CompetitionStatus.Cancelled, userTeam: confirmed }],
  ['CompetitionTeamDetailOverlay:pending', { userTeam: pending }],
  ['competitions:left_out', { userTeam: pending, takesTeams: false }],
  ['common:referee', { userParticipant: { ...player, isReferee: true }, userTeam: confirmed }],
  ['common:free_agent', { userParticipant: { ...player, role: FreeAgent }, teamMembers: [wanted] }],
  ['common:requested', { userParticipant: { ...player, role: Spectator, status: Asked } }],
  ['common:invited', { userTeam: confirmed, teamMembers: [wanted] }],
  [undefined, { userTeam: confirmed }],
  [undefined, { userParticipant: undefined }],
])('a competition is marked %s', (key, own) => {
  const plain = {
    status: CompetitionStatus.Open,
    takesTeams: true,
    userParticipant: player,
    teamMembers: [],
  };
  expect(compactCompetitionPill({ ...plain, ...own } as unknown as Competition)?.i18nKey).toBe(key);
});

test.each([
  ['Confirmed', 'common:joined'],
  ['Pending', undefined],
  ['Withdrawn', 'CompetitionTeamDetailOverlay:withdrawn'],
] as const)('who was on a team that was %s reads %s after the competition', (status, key) => {
  const userTeam = { status: CompetitionTeamStatus[status] };
  const over = { isPast: true, userParticipant: player, userTeam } as unknown as Competition;
  expect(competitionPill(over)?.i18nKey).toBe(key);
});

test('players count the matches of their team, organisers all of them', () => {
  const { Completed, InProgress, Pending } = CompetitionMatchStatus;
  const matches = [
    { status: Pending, team1Id: 'own', team2Id: 'a' },
    { status: InProgress, team1Id: 'b', team2Id: 'own' },
    { status: Pending, team1Id: 'a', team2Id: 'b' },
    { status: Completed, team1Id: 'own', team2Id: 'a' },
    { status: Pending, team1Id: 'own', team2Id: 'a', isRemoved: true },
    { status: Pending, team1Id: 'own', team2Id: 'a', isCompleted: true },
  ];
  const toGo = (isAdmin: boolean) =>
    matchesToGo({ matches, userTeam: { id: 'own' }, userParticipant: { isAdmin } } as unknown as Competition);
  expect([toGo(false), toGo(true)]).toEqual([2, 3]);
});

test.each([
  ['while others play on', CompetitionUIStatus.Started, 'Your matches so far are final'],
  ['after the last match', CompetitionUIStatus.Complete, 'All matches are final'],
])('what a player without matches reads %s', (_, UIStatus, text) => {
  const others = [{ status: CompetitionMatchStatus.Pending, team1Id: 'a', team2Id: 'b' }];
  const competition = { matches: others, userTeam: { id: 'own' }, UIStatus };
  expect(remainingText(competition as unknown as Competition)).toBe(text);
});
