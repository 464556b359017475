/*
 * Checks the strip and the headline of a competition card against small hand-made competitions.
 * The first table pins down which relation wins when several apply, and that a cancellation
 * changes the color but not the text. The second walks the time left before registration through
 * its thresholds.
 */
import {
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Entry,
  CompetitionStatus,
  CompetitionTeamMemberStatus as Member,
  CompetitionTeamStatus as Team,
} from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import type { Competition } from '~/stores/competitions';
import { cardHeadline, cardStatus } from './cardStatus';

const { Cancelled, Draft, Open } = CompetitionStatus;
/**
 * The defaults give an open competition without team members. Later fields override them, and the
 * cast lets a case state just the fields it depends on.
 */
const competition = (fields: object) =>
  ({ status: Open, teamMembers: [], ...fields }) as unknown as Competition;
/**
 * The participant id defaults to the one the cases use for the user, so another id makes the
 * membership somebody else's.
 */
const membership = (status: Member, competitionParticipantId = 'me') => ({
  status,
  competitionParticipantId,
});

test.each([
  [
    'a draft, also for its admin',
    { status: Draft, userParticipant: { isAdmin: true } },
    'competitions:draft',
    Colors.BLUE,
  ],
  [
    'an invited spectator',
    { userParticipant: { role: Role.Spectator, status: Entry.Invited } },
    'meets:invited',
    Colors.YELLOW,
  ],
  [
    'an invited player with a team',
    { userParticipant: { status: Entry.Invited }, userTeam: { status: Team.Pending } },
    'CompetitionTeamDetailOverlay:pending',
    Colors.YELLOW,
  ],
  [
    'a confirmed team after a cancellation',
    { status: Cancelled, userTeam: { status: Team.Confirmed } },
    'meets:confirmed',
    Colors.LIGHTGRAY,
  ],
  [
    'an invitation and a request',
    {
      userParticipant: { id: 'me' },
      teamMembers: [membership(Member.Invited), membership(Member.Requested)],
    },
    'meets:requested',
    Colors.YELLOW,
  ],
  [
    "somebody else's request",
    { userParticipant: { id: 'me' }, teamMembers: [membership(Member.Requested, 'other')] },
    undefined,
    Colors.LIGHTGRAY,
  ],
])('the strip for %s', (_, fields, i18nKey, strip) => {
  // An expected i18nKey of undefined is compared too, so a competition without a relation must
  // yield no text.
  expect(cardStatus(competition(fields))).toMatchObject({ i18nKey, strip });
});

// With now at 0, the hours times 3600 are the seconds left. Half an hour is 1800, below the
// countdown's threshold of 3600. The 49 hours are a little over two days and read as 3, so days
// round up.
test.each<[number, string, CompetitionStatus?]>([
  [0, 'Registration is open'],
  [0.5, 'Registration opens soon'],
  [2, 'Registration opens in 2 hours'],
  [49, 'Registration opens in 3 days'],
  [25, 'Canceled', CompetitionStatus.Cancelled],
])('%d hours before registration starts: %s', (hours, text, status = CompetitionStatus.Open) => {
  // The expected texts are English, so the language is set before the headline is built.
  i18n.init('en');
  expect(cardHeadline(competition({ registrationStart: hours * 3600, status }), 0)?.text).toBe(text);
});
