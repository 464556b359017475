/*
 * Checks the pills, the participant summary and the grouping by day against small hand-made
 * activities. Each pill case runs for an upcoming and a past list, because the wording and
 * sometimes the precedence differ. The expected summaries are English text, so the translations
 * have to be loaded first.
 */
import {
  type ClubMeetActivityRecord,
  CompetitionTeamStatus,
  MeetParticipantStatus,
  MeetStatus,
  MeetType,
} from 'contract';
import i18n from '~/common/i18n';
import { activityPill } from '../../status/activityPill';
import { activitiesByDay, activityStart, participantSummary } from './activityFacts';

const { Approved, Invited } = MeetParticipantStatus;
/**
 * Eight joined equals the eight places that the helper sets, so the meet is just full.
 */
const FULL = { participants_status_count: { joined: 8 } };
/**
 * The given fields are spread last and can replace the defaults; the competition cases override
 * the context this way. The cast hides fields that are left out.
 */
const meet = (more: object) =>
  ({ context: 'meet', type: MeetType.Managed, num_players: 8, ...more }) as ClubMeetActivityRecord;

beforeAll(() => i18n.init('en'));

test.each([
  ['an outsider of a full meet', FULL, 'common:full', 'common:full'],
  ['an outsider', {}, undefined, undefined],
  [
    'the host of a full meet',
    { ...FULL, user_participant: { is_host: true } },
    'common:full',
    'meets:hosted',
  ],
  [
    'a player of a full meet',
    { ...FULL, user_participant: { status: Approved } },
    'common:joining',
    'common:joined',
  ],
  [
    'somebody invited to a full meet',
    { ...FULL, user_participant: { status: Invited } },
    'common:full',
    'common:full',
  ],
  [
    'the host of a cancelled meet',
    { status: MeetStatus.Cancelled, user_participant: { is_host: true } },
    'common:cancelled',
    'common:cancelled',
  ],
  [
    'an organiser',
    { context: 'competition', user_participant: { is_admin: true } },
    'common:hosting',
    'common:hosted',
  ],
  [
    'a pending team',
    { context: 'competition', user_participant: {}, user_team: { status: CompetitionTeamStatus.Pending } },
    'common:pending',
    'common:pending',
  ],
])('the chip of %s', (_who, fields, upcoming, past) => {
  // The optional chaining turns a missing pill into undefined, which is what the outsider's row
  // expects.
  const chips = (['group-upcoming-activity', 'group-past-activity'] as const).map(
    (context) => activityPill(meet(fields), context)?.i18nKey,
  );
  expect(chips).toEqual([upcoming, past]);
});

test('the summary leaves out what is zero', () => {
  const summaryOf = (participants_status_count: object) =>
    participantSummary(meet({ participants_status_count }), true);
  // Nine joined is more than the eight places, and the summary still shows the count as it is.
  // Missing counts are treated as zero, so an empty object gives an empty string.
  expect([{ joined: 9, waitlisted: 2 }, { joined: 0, requested: 2 }, {}].map(summaryOf)).toEqual([
    '9 joining • 2 waitlisted',
    '2 requested',
    '',
  ]);
});

test('days are those of the community', () => {
  const [HO_CHI_MINH_CITY, LOS_ANGELES] = [1, 4];
  // Start times are in seconds. 20:00 UTC is 03:00 on the 9th in Ho Chi Minh City and 13:00 on the
  // 8th in Los Angeles.
  const start_datetime = Date.parse('2026-03-08T20:00Z') / 1000;
  const activities = [LOS_ANGELES, HO_CHI_MINH_CITY].map((community_id) =>
    meet({ community_id, start_datetime }),
  );
  // Los Angeles goes in first and comes out last, so this covers the sorting as well as the time
  // zones.
  expect(activitiesByDay(activities, 'latest').map(({ day }) => day)).toEqual(['2026-03-09', '2026-03-08']);
  // Daylight saving time began that morning.
  expect(activityStart(activities[0]!).format('HH:mm')).toBe('13:00');
});
