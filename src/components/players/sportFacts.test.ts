/*
 * Checks which facts and skills are chosen for the card and the page, from small hand-made sports
 * and profiles. English is loaded first because one test compares translated text.
 */
import { KudoDimensionType, type Sport } from 'contract';
import i18n from '~/common/i18n';
import type { PlayerSportProfile } from '~/stores/players';
import { sportFacts, sportSkills } from './sportFacts';

const { Soft, Technical } = KudoDimensionType;
/**
 * Ids 0 to 4. Both 0 and 2 are soft, but 2 has the key 'leadership' and so counts for the card,
 * while 0 does not.
 */
const dimensions = [Soft, Technical, Soft, Technical, Technical].map((type, id) => ({
  id,
  type,
  key: id === 2 ? 'leadership' : 'other',
}));
const pickleball = {
  id: 36,
  key: 'pickleball',
  positions: [],
  kudo_dimensions: dimensions,
} as unknown as Sport;
/**
 * Its one position is what makes the offer to add positions possible; pickleball has none.
 */
const football = { id: 1, key: 'football', positions: [{ id: 1 }] } as unknown as Sport;
/**
 * Singles has neither a rating nor a reliability score, doubles has both.
 */
const linked = { duprId: 'AB12', singles: null, doubles: 3.9, doublesReliabilityScore: 87 };
/**
 * Has no level and no chosen positions, so a positions fact can only be the offer to add some.
 */
const profile = (dupr: object | null) =>
  ({
    ratings: { dupr },
    sportPositions: [],
    skills: dimensions.map(({ id }) => ({ kudoDimensionId: id })),
  }) as unknown as PlayerSportProfile;

beforeAll(() => i18n.init('en'));

// Football with a linked account still expects no rating: the sport is tested before the account.
test.each([
  ['card', false, pickleball, linked, ['dupr', 'level']],
  ['page', false, pickleball, linked, ['dupr_singles', 'dupr_doubles', 'level']],
  ['card', false, pickleball, null, ['dupr_missing', 'level']],
  ['page', false, pickleball, null, ['level']],
  ['page', true, pickleball, null, ['dupr_connect', 'level']],
  ['page', true, football, linked, ['level', 'positions']],
  ['card', false, football, null, ['level']],
] as const)('facts on the %s, own: %s (case %#)', (place, isOwn, sport, dupr, expected) => {
  expect(sportFacts(sport, profile(dupr), { userId: 5, isOwn, place }).map(({ key }) => key)).toEqual(
    expected,
  );
});

test('a missing rating reads NR and has no note', () => {
  // Fields not named here, such as label, are not compared, but the number of facts must match.
  expect(sportFacts(pickleball, profile(linked), { userId: 5, isOwn: false, place: 'page' })).toMatchObject([
    { value: 'NR', note: undefined, uri: '/overlays/dupr/support/5' },
    { value: '3.9', note: '87% reliable' },
    { key: 'level' },
  ]);
});

test('the card shows three technical skills or leadership, the page all skills', () => {
  // Ids 1, 2, 3 and 4 qualify for the card, which stops after three.
  expect(sportSkills(pickleball, profile(null), 'card').map(({ id }) => id)).toEqual([1, 2, 3]);
  expect(sportSkills(pickleball, profile(null), 'page')).toHaveLength(5);
});
