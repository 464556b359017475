/*
 * Checks who may be given kudos in a meet, how many days remain, and how the teams of a
 * competition are grouped and ordered. The tests call the functions directly with small objects
 * cast to Meet or Competition, which hold little more than the fields those functions read. A
 * function that starts to read another field therefore needs it added here, as the casts hide the
 * gap from the type checker. The English texts are loaded first because section titles are
 * compared as translated.
 */
import {
  CompetitionResultType,
  CompetitionTeamStatus,
  KudoDimensionType,
  type MeetParticipantRecord,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantType,
} from 'contract';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { type Competition, CompetitionDrawFormat } from '~/stores/competitions';
import { type Meet, MeetParticipant } from '~/stores/meets';
import { ME, openApp } from '../../../../test/openApp';
import { participant } from '../../../../test/records/meets';
import { podiumPlaces, teamSections } from './competitionSections';
import { daysLeft, meetCandidates } from './meetCandidates';

/**
 * BLOCKED is a user id. HOUR is in seconds, the unit in which daysLeft counts.
 */
const [BLOCKED, HOUR] = [2, 3600];
const { Soft, Technical } = KudoDimensionType;
/**
 * effort and hosting have the same type, so the cases for hosts also show that hosting is told
 * apart by its key.
 */
const sport = {
  kudo_dimensions: [
    { key: 'serve', type: Technical },
    { key: 'effort', type: Soft },
    { key: 'hosting', type: Soft },
  ],
};

beforeAll(() => i18n.init('en'));

const { Approved, Invited, Spectator, Waitlist } = MeetParticipantStatus;

// Each case changes some fields of an approved participant. An undefined result means that no
// candidate came back, whereas a candidate without dimensions would give an empty string.
test.each<[string, Partial<MeetParticipantRecord>, string | undefined]>([
  ['a player', {}, 'serve,effort'],
  ['a host who played', { is_host: true }, 'serve,effort,hosting'],
  ['a host who watched', { is_host: true, status: Spectator }, 'effort,hosting'],
  ['a referee', { is_referee: true, status: Spectator }, 'effort'],
  ['a coach who never accepted', { is_coach: true, status: Invited }, undefined],
  ['somebody on the waitlist', { status: Waitlist }, undefined],
  ['a no-show', { tags: [MeetParticipantTag.NoShow] }, undefined],
  ['a guest', { reference_type: MeetParticipantType.PlusOne }, undefined],
  [
    'a reserved spot without a user',
    { reference_type: MeetParticipantType.Reserved, reference_id: null },
    undefined,
  ],
  ['the user', { reference_id: ME }, undefined],
  ['a blocked player', { reference_id: BLOCKED }, undefined],
])('dimensions offered for %s', (_, fields, offered) => {
  // The case's fields are spread last so that they can replace the id and the status.
  const record = participant({ reference_id: 9, status: Approved, ...fields });
  const participants = [new MeetParticipant(openApp().states, record)];
  const [candidate] = meetCandidates({ sport, participants } as unknown as Meet, new Set([ME, BLOCKED]));
  expect(candidate?.dimensions.map(({ key }) => key).join()).toBe(offered);
});

// Together these cases fix the period at 72 hours. After 25 hours 47 are left, or 1.96 days, which
// rounds up to 2. The negative case is a meet that ends 30 hours from now and still has all its
// days.
test.each([
  [-30, 3],
  [23, 3],
  [25, 2],
  [71, 1],
  [72, 0],
  [500, 0],
])('%i hours after the end, %i days are left', (hours, days) => {
  // The start lies two hours further back than the end, and the duration makes up for them, so the
  // meet ended exactly the given number of hours ago.
  const meet = {
    community: { timezone: 'Asia/Ho_Chi_Minh' },
    startDateTime: getCurrentTimestamp() - (hours + 2) * HOUR,
    duration: 2 * HOUR,
  };
  expect(daysLeft(meet as Meet)).toBe(days);
});

describe('the sections of a competition', () => {
  // The order matters: a comes first and is in pool B, so that pool is expected before pool A. d
  // has no pool and is missing from the pool sections.
  const confirmedTeams = Object.entries({ a: 'B', mine: 'A', b: 'A', c: 'B', d: null, e: 'B' }).map(
    ([id, group]) => ({ id, group }),
  );
  // The bracket puts e first, b second and c in the shared third place. The standings name a as
  // first, which must not move it up.
  const competition = (value: number, fields?: object) =>
    ({
      confirmedTeams,
      userTeam: confirmedTeams[1],
      drawFormatData: { value },
      results: [
        { type: CompetitionResultType.Bracket, firstTeamId: 'e', secondTeamId: 'b', fourthTeamId: 'c' },
        { type: CompetitionResultType.Standings, firstTeamId: 'a' },
      ],
      ...fields,
    }) as unknown as Competition;
  const { Elimination, PoolPlay } = CompetitionDrawFormat;

  // In pool B the teams a, c and e rank 4, 3 and 1, which gives e,c,a. In the elimination format a
  // and d both rank 4 and keep their order.
  test.each([
    [PoolPlay, false, ['Your team: mine', 'Pool B: e,c,a', 'Pool A: b']],
    [Elimination, false, ['Your team: mine', 'Other teams: e,b,c,a,d']],
    [PoolPlay, true, ['Pool B: e,c,a', 'Pool A: b']],
    [Elimination, true, [': e,b,c,a,d']],
  ])('format %i, single players: %s', (format, isSinglePlayer, expected) => {
    const sections = teamSections(competition(format, { isSinglePlayer }));
    expect(sections.map(({ title, teams }) => `${title}: ${teams.map(({ id }) => id).join()}`)).toEqual(
      expected,
    );
  });

  test('an organizer whose team withdrew before the start can only choose from the others', () => {
    // This id matches no confirmed team, so all six of those count as others, and the status keeps
    // the user's own section out.
    const userTeam = { id: 'out', status: CompetitionTeamStatus.Withdrawn };
    const sections = teamSections(competition(Elimination, { userTeam }));
    expect(sections.map(({ key }) => key)).toEqual(['other_teams']);
  });

  test('fourth place shows as third, and standings give no place', () => {
    const places = podiumPlaces(competition(Elimination));
    expect([places.get('c'), places.get('a')]).toEqual([3, undefined]);
  });
});
