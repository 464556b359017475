import {
  CompetitionDrawFormatType,
  CompetitionMatchStatus,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus,
  CompetitionParticipantType,
  CompetitionPrivacy,
  CompetitionReferenceType,
  CompetitionStatus,
  CompetitionTeamStatus,
  DenormalizedGroupScope,
} from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { competitionWith, NOW, type Situation } from '../../../../../test/records/competitionSituations';
import { footerView } from './footerView';

const { Draft, Started, Ended, Cancelled } = CompetitionStatus;
const { Invited, Requested, Declined } = CompetitionParticipantStatus;
const admin = { own: { is_admin: true } };
const captain = { memberships: [{ is_captain: true }] };
const member = { memberships: [{}] };
const invited = { own: { status: Invited } };
const locked = { lock_registration: true };
const isPrivate = { privacy: CompetitionPrivacy.Private };
const withdrawn = { team: { status: CompetitionTeamStatus.Withdrawn } };
const fullWith = (reference_type: CompetitionParticipantReferenceType) => ({
  participant_max_size: 1,
  participants: [{ id: 'p2', reference_type }],
  team_members: [
    {
      id: 'm',
      competition_participant_id: 'p2',
      team_id: 't1',
      status: CompetitionParticipantStatus.Approved,
    },
  ],
});
/** The tags of club 1 are loaded, those of club 2 not yet. */
const ofClub = (tags = '', reference_id = 1) => ({
  references: [
    { id: 'r', reference_type: CompetitionReferenceType.Group, reference_id, sub_reference: tags },
  ],
});

beforeAll(() => {
  i18n.init('en');
  const tags = [
    { groupTagId: 'held', userIds: [7] },
    { groupTagId: 'lacked', userIds: [8] },
  ];
  jest.spyOn(stores.states.groups, 'getByGroupId').mockImplementation((id) => {
    const club = { isUserInGroup: true, tags, cachedScopes: id === 1 ? [DenormalizedGroupScope.Tags] : [] };
    return club as unknown as Group;
  });
});

/** "left < main > more", to keep the tables readable. */
function footerOf(situation: Situation, context: object = {}): string {
  const view = footerView(competitionWith(situation), { now: NOW, ...context });
  if (!view || view.isExcluded) return view ? 'notice' : 'none';
  return [view.left && `${view.left} <`, view.main, view.more?.length && `> ${view.more.join(' ')}`]
    .filter(Boolean)
    .join(' ');
}

test.each<[string, Situation, string]>([
  [
    'admin, draft',
    { ...admin, status: Draft, draw_format: null },
    'setUpMatches > joinAsPlayer joinAsSpectator',
  ],
  ['admin, publishable', { ...admin, status: Draft }, 'publish > joinAsPlayer joinAsSpectator'],
  ['admin, open', admin, 'start > lock invite joinAsPlayer joinAsSpectator'],
  ['playing admin, locked', { ...admin, ...member, ...locked }, 'start > unlock invite seeTeam'],
  ['playing admin, started', { ...admin, ...member, status: Started }, 'seeMatches > reset seeTeam'],
  [
    'playing admin, all final',
    {
      ...admin,
      ...member,
      status: Started,
      matches: [{ id: 'x', status: CompetitionMatchStatus.Completed }],
    },
    'end > seeTeam',
  ],
  ['admin, ended', { ...admin, status: Ended }, 'none'],
  ['captain, open', captain, 'seeTeam > withdraw leave'],
  ['captain, started', { ...captain, status: Started }, 'seeTeam > forfeit'],
  ['captain, withdrawn', { ...captain, ...withdrawn }, 'reactivate > join leave'],
  ['captain, withdrawn, started', { ...captain, ...withdrawn, status: Started }, 'reactivate'],
  [
    'captain, withdrawn, knockout started',
    {
      ...captain,
      ...withdrawn,
      status: Started,
      draw_format: CompetitionDrawFormatType.SingleElimination,
    },
    'seeTeam',
  ],
  [
    'captain, forfeited',
    { ...captain, status: Started, team: { status: CompetitionTeamStatus.Forfeit } },
    'unforfeit',
  ],
  ['captain, ended', { ...captain, status: Ended }, 'seeTeam'],
  ['captain, cancelled', { ...captain, status: Cancelled }, 'none'],
  ['member, withdrawn', { ...member, ...withdrawn }, 'seeTeam > join leave'],
  ['member, withdrawn, locked', { ...member, ...withdrawn, ...locked }, 'seeTeam > leave'],
  ['member, started', { ...member, status: Started }, 'seeTeam'],
  [
    'single player',
    { ...captain, participant_type: CompetitionParticipantType.SinglePlayer },
    'seeParticipants > withdraw leave',
  ],
  [
    'invited by a team, locked',
    { ...locked, memberships: [{ status: Invited }] },
    'declineTeam < acceptTeam > join',
  ],
  [
    'invited by two teams',
    { memberships: [{ status: Invited }, { status: Invited }] },
    'declineAllTeams < join',
  ],
  ['invited, locked', { ...invited, ...locked }, 'decline < join'],
  [
    'invited to a team, started',
    { own: { status: Invited }, memberships: [{ status: Invited }], status: Started },
    'declineTeam < acceptTeam > join',
  ],
  [
    'invited by an organiser to a team that is not in the draw, knockout started',
    {
      own: { is_invited_by_admin: true, status: Invited },
      memberships: [{ status: Invited }],
      team: { status: CompetitionTeamStatus.Pending },
      status: Started,
      draw_format: CompetitionDrawFormatType.SingleElimination,
    },
    'decline < join',
  ],
  [
    'free agent who is not eligible',
    { own: { role: Role.FreeAgent, is_eligible: false } },
    'cantGo < joinAsSpectator',
  ],
  [
    'asked to join a team',
    { own: { status: Requested }, memberships: [{ status: Requested }] },
    'teamRequested > join',
  ],
  [
    'asked to join a team, locked',
    { ...locked, own: { status: Requested }, memberships: [{ status: Requested }] },
    'teamRequested > join',
  ],
  [
    'asked to watch',
    { own: { status: Requested, role: Role.Spectator } },
    'spectatorRequested > cancelSpectatorRequest',
  ],
  ['spectator, started', { own: { role: Role.Spectator }, status: Started }, 'cantGo <'],
  ['visitor', {}, 'join'],
  ['visitor, locked', locked, 'cantGo < joinAsSpectator'],
  ['visitor, too early', { registration_start: NOW + 1 }, 'cantGo < joinAsSpectator'],
  ['visitor, reopened after the deadline', { registration_deadline: NOW - 1 }, 'join'],
  ['visitor, private', isPrivate, 'none'],
  ['club member', ofClub(), 'cantGo < join'],
  ['club member who declined', { ...ofClub(), own: { status: Declined } }, 'join'],
  ['club member with the tag', { ...isPrivate, ...ofClub('held,lacked') }, 'cantGo < join'],
  ['club member, tags not loaded', { ...isPrivate, ...ofClub('unknown', 2) }, 'cantGo < join'],
  ['club member, deleted tag', { ...isPrivate, ...ofClub('deleted') }, 'notice'],
  ['club member, deleted tag, public', ofClub('deleted'), 'cantGo < joinAsSpectator'],
  ['club member without the tag, private', { ...isPrivate, ...ofClub('lacked') }, 'notice'],
  ['club member without the tag, public', ofClub('lacked'), 'cantGo < joinAsSpectator'],
])('%s', (_, situation, expected) => expect(footerOf(situation)).toBe(expected));

const freeAgent = { own: { role: Role.FreeAgent } };
const spectator = { own: { role: Role.Spectator } };
test.each<[string, Situation, string | undefined]>([
  ['free agent, open', freeAgent, "You're a free agent. Teams can now invite you."],
  ['free agent, started', { ...freeAgent, status: Started }, undefined],
  ['spectator, started', { ...spectator, status: Started }, 'See you in the crowd!'],
  ['referee', { own: { role: Role.Spectator, is_referee: true } }, "You're refereeing"],
])('%s reads what holds for them', (_, situation, text) =>
  expect(footerView(competitionWith(situation), { now: NOW })?.top?.text).toBe(text),
);

test.each<[Situation, string]>([
  [{ participant_max_count: 2 }, "It's full right now. You're on the waitlist."],
  [{ participant_max_count: 3 }, 'Waiting for the organizers to confirm'],
  [{ participant_max_count: 3, status: Started }, 'Waiting for the organizers to confirm'],
  [{ draw_format: CompetitionDrawFormatType.SingleElimination, status: Started }, 'No spot this time'],
])('a team that is not confirmed in %j reads what it waits for', (situation, text) => {
  const pending = { ...captain, team: { status: CompetitionTeamStatus.Pending }, ...situation };
  for (const teamId of [undefined, 't1'])
    expect(footerView(competitionWith(pending), { now: NOW, teamId })?.top?.text).toBe(text);
});

test('whoever came to a private competition by its link may join', () => {
  expect(footerOf(isPrivate, { isInvited: true })).toBe('join');
});

test.each<[string, Situation, string]>([
  ['visitor', { participant_max_size: 2 }, 'requestTeam'],
  ['visitor, full team', fullWith(CompetitionParticipantReferenceType.User), 'none'],
  [
    'visitor, full but for a reserved spot',
    fullWith(CompetitionParticipantReferenceType.Reserved),
    'requestTeam',
  ],
  ['visitor, locked', locked, 'none'],
  ['requested', { memberships: [{ status: Requested }] }, 'cancelTeamRequest'],
  ['invited', { memberships: [{ status: Invited }] }, 'declineTeam < acceptTeam'],
  ['captain', captain, '> withdraw leave'],
  ['member of another team', { memberships: [{ team_id: 't2' }] }, 'none'],
])('on a team page: %s', (_, situation, expected) =>
  expect(footerOf(situation, { teamId: 't1' })).toBe(expected),
);
