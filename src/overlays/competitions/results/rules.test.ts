/*
 * Checks the rules for ending a competition, for asking for kudos and for which podium places are
 * visible. The two tables start from a base that passes the rule and override one field per row,
 * so a failing row points at a single condition. Competitions are plain objects holding just the
 * fields that the rules read.
 */
import { AwardStatus, AwardType, CompetitionStatus, CompetitionTeamStatus, KudoSourceType } from 'contract';
import { getCurrentTimestamp } from '~/common/time';
import type { Competition } from '~/stores/competitions';
import { podiumOf } from './awards/podium';
import { canEndCompetition, mayGiveKudos } from './rules';

const { Started, Ended } = CompetitionStatus;
/**
 * The cast skips type checking, so a rule that starts reading another field finds it undefined
 * here until the base gains it.
 */
const competition = (fields: object) => fields as Competition;
/**
 * Match fixtures: one completed, one removed, and one that is neither and so still counts as open.
 */
const [done, removed, open] = [{ isCompleted: true }, { isRemoved: true }, {}];

test.each([
  ['every match is completed or removed', {}, true],
  ['a match is open', { matches: [done, open] }, false],
  ['there are no matches', { matches: [] }, false],
  ['the user is no organiser', { isUserAdmin: false }, false],
  ['it has ended', { status: Ended }, false],
])('offering to end the competition when %s', (_, changes, expected) => {
  // One completed and one removed match, so the unchanged base also proves that the two kinds may
  // be mixed.
  const base = { status: Started, isUserAdmin: true, matches: [done, removed] };
  expect(canEndCompetition(competition({ ...base, ...changes }))).toBe(expected);
});

/**
 * Timestamps are in seconds, with 86,400 to a day, so two days ago is the current time minus
 * 172,800.
 */
const endedDaysAgo = (days: number) => [{ status: Ended, createdAt: getCurrentTimestamp() - days * 86_400 }];
const kudoFrom = (sourceId: number) => [{ sourceType: KudoSourceType.User, sourceId }];

// The user asked about is number 7, so kudos from 8 belong to somebody else and do not count.
test.each([
  ['only others gave kudos', { kudos: kudoFrom(8) }, true],
  ['the user gave kudos', { kudos: kudoFrom(7) }, false],
  ['the user has no team', { userTeam: undefined }, false],
  ["the user's team withdrew", { userTeam: { status: CompetitionTeamStatus.Withdrawn } }, false],
  ['it ended four days ago', { statusHistory: endedDaysAgo(4) }, false],
])('asking for kudos when %s', (_, changes, expected) => {
  // The empty team has no status, so it is neither pending nor withdrawn and passes. Two days lies
  // within the time allowed for kudos, and the four days of the last row lie beyond it.
  const base = { userTeam: {}, kudos: [], statusHistory: endedDaysAgo(2) };
  expect(mayGiveKudos(competition({ ...base, ...changes }), 7)).toBe(expected);
});

// Both lookups of the fixture return undefined, which is how the recipient 'gone' comes to have
// left.
test('only organisers see a disabled place, and nobody a shared third whose winner has left', () => {
  const awards = [
    { type: AwardType.CompetitionSecondPlace, status: AwardStatus.Disabled },
    { type: AwardType.CompetitionCoThirdPlace, status: AwardStatus.Enabled, recipientId: 'gone' },
  ];
  const places = (isUserAdmin: boolean) =>
    podiumOf(competition({ awards, isUserAdmin, getTeam() {}, getParticipant() {} })).map(({ key }) => key);
  // First and third have no award in the fixture and still appear, so a missing award does not
  // hide a place.
  expect(places(true)).toEqual(['first', 'second', 'third']);
  expect(places(false)).toEqual(['first', 'third']);
});
