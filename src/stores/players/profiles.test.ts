/*
 * Checks how PlayerSportProfile turns server records into values to display: award texts, ratings
 * that are a number or null, and a coach profile that is updated in place. The profile helper
 * builds one from a default trophy plus the test's own fields, and parseJson then feeds it partial
 * records to show what changes.
 */
import { AwardType, type PlayerSportProfileRecord, sportsById } from 'contract';
import { openApp } from '../../../test/openApp';
import { PlayerSportProfile } from './PlayerSportProfile';

const TENNIS = sportsById.get(2)!;
const [serve] = TENNIS.kudo_dimensions;
const { states } = openApp();

const trophy = {
  award_id: 'a1',
  award_type: AwardType.ComnunityMonthlyStreetCred,
  award_name: null,
  context_name: 'Ho Chi Minh City',
  recipient_name: 'Ana',
  sport_id: 2,
  reference_id: String(serve!.id),
  reference2_id: '2024-03',
  awarded_at: Date.UTC(2025, 4, 15) / 1000,
};
const profile = (own: object = {}) =>
  new PlayerSportProfile(states, {
    sport_id: 2,
    trophies: [trophy],
    ...own,
  } as Partial<PlayerSportProfileRecord>);

test('a monthly street cred award shows its dimension and month', () => {
  const [cred] = profile().trophies;
  // The name comes from the dimension in reference_id, and the month from reference2_id,
  // '2024-03', not from awarded_at, which lies in another month and year.
  expect(cred!.ui).toEqual({
    name: 'Serve',
    context: 'Most street cred',
    subcontext: 'Ho Chi Minh City',
    awardedMonth: 'Mar',
    awardedYear: '2024',
  });
  // Any month shown here must come from awarded_at: Date.UTC counts months from 0, so 4 is May,
  // and mid-month no time zone can shift it into another.
  const [cup] = profile({ trophies: [{ ...trophy, award_type: 1, award_name: 'Winner' }] }).trophies;
  expect(cup!.ui).toMatchObject({ name: 'Winner', subcontext: 'Ana', awardedMonth: 'May' });
});

test('ratings parse from numbers or strings, and missing ones are null', () => {
  // The string '4.25' becomes the number 4.25, a rating of 0 counts as none, and the reliability
  // score is absent altogether; the last two read as null.
  const dupr = { dupr_id: 'D1', singles: '4.25', doubles: 0, updated_at: 5 };
  const held = profile({ ratings: { sport_level_id: TENNIS.levels[1]!.id, dupr } });
  expect(held.sportLevel).toBe(TENNIS.levels[1]);
  expect(held.ratings.dupr).toMatchObject({ singles: 4.25, doubles: null, doublesReliabilityScore: null });
  held.parseJson({ ratings: { sport_level_id: null, dupr: null } });
  expect([held.sportLevel, held.ratings.dupr]).toEqual([undefined, null]);
});

test('a coach profile keeps its identity until it is removed', () => {
  const held = profile({ coach_profile: { id: 5, rate: '$20' } });
  const coach = held.coachProfile;
  // The same object takes the new rate, so whoever holds the coach sees '$30' without fetching it
  // again.
  held.parseJson({ coach_profile: { id: 5, rate: '$30' } });
  expect([held.coachProfile === coach, coach!.rate]).toEqual([true, '$30']);
  held.parseJson({ coach_profile: null });
  expect(held.coachProfile).toBeNull();
});
