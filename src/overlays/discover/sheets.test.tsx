/*
 * Checks the selection sheets through the real stores, by opening a page by its route and tapping
 * what a user would see. Two pure functions, the sorting of places and the date range after a tap,
 * are tested directly.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { type Community, PlayerGender } from 'contract';
import stores from '~/stores';
import { openPage } from '../../../test/pages';
import { rangeAfterTap } from './DateRangePicker';
import { placesByDistance } from './places';

jest.mock('~/components/ui/sheets');

const BADMINTON = 1;
const tap = async (role: string, name: string | RegExp) =>
  fireEvent.press(await screen.findByRole(role, { name }));

// The first tap replaces the full selection with Tennis alone, and the second empties it.
test('from all sports a tap starts a new selection, and an empty one cannot be confirmed', async () => {
  await openPage('/overlays/filter-sports');
  await tap('checkbox', 'Tennis');
  expect(screen.getByText('Selected · 1')).toBeTruthy();
  await tap('checkbox', 'Tennis');
  expect(screen.getByRole('button', { name: 'Confirm' })).toBeDisabled();
  await tap('checkbox', 'Badminton');
  // The stored filter still holds several sports here: taps edit a draft that only Confirm writes
  // back.
  expect(stores.states.filters.filterSportIds.length).toBeGreaterThan(1);
  await tap('button', 'Confirm');
  expect(stores.states.filters.filterSportIds).toEqual([BADMINTON]);
});

test('a tap on the current gender clears it', async () => {
  const callback = jest.fn();
  await openPage('/overlays/filter-gender', { data: { gender: PlayerGender.Female }, callback });
  await fireEvent.press(await screen.findByRole('radio', { checked: true }));
  expect(callback).toHaveBeenCalledWith(null);
});

test('the chosen sport is active by the time the callback runs', async () => {
  const seen: unknown[] = [];
  await openPage('/overlays/active-sport/switch', {
    callback: (id) => seen.push(id, stores.states.filters.activeSportId),
  });
  // Cleared after opening, so that the tap is a real change and not a tap on the active sport.
  stores.states.filters.activeSportId = null;
  await tap('radio', 'Badminton');
  expect(seen).toEqual([BADMINTON, BADMINTON]);
});

test('a community is found without accents, and is handed back without becoming active', async () => {
  const callback = jest.fn();
  await openPage('/overlays/select-community', { callback });
  const active = stores.states.filters.activeCommunityId;
  await fireEvent.changeText(await screen.findByRole('searchbox'), 'los angel');
  // The tabs vanish once the debounced keyword is applied, so this waits for the search before
  // tapping a result.
  await waitFor(() => expect(screen.queryByText('By region')).toBeNull());
  // Only the start is matched, as the label of a card may go on with a distance.
  await tap('radio', /^Los Angeles/);
  expect(callback).toHaveBeenCalledWith(4, undefined);
  expect(stores.states.filters.activeCommunityId).toBe(active);
});

// Community 1 has no coordinates and comes last among the towns, though it was first in the input.
// Midwest follows Singapore because its nearest town, community 2, is farther away.
test('places of one name are all listed, nearest first and those without coordinates last', () => {
  const communities = [
    { id: 1, name: 'Springfield', region: 'Midwest' },
    { id: 2, name: 'Springfield', region: 'Midwest', latitude: 40, longitude: -89 },
    { id: 3, name: 'Singapore', region: 'Singapore', latitude: 1.3, longitude: 103.8 },
  ] as Community[];
  expect(placesByDistance(communities, { latitude: 10, longitude: 106 }, 'km').map(({ key }) => key)).toEqual(
    ['community 3', 'community 2', 'community 1', 'region Singapore', 'region Midwest'],
  );
});

// One tap selects a single day and a second tap on it clears the range. Another day extends it, in
// calendar order even if tapped backwards, and a third tap starts over.
test.each([
  [['08'], ['08', '08']],
  [['08', '08'], null],
  [
    ['08', '11'],
    ['08', '11'],
  ],
  [
    ['11', '08'],
    ['08', '11'],
  ],
  [
    ['08', '11', '09'],
    ['09', '09'],
  ],
])('taps on the days %j select %j', (taps, days) => {
  // Replays the taps in order, each on the range left by the previous one, starting with none.
  const range = taps.map((day) => `2026-01-${day}`).reduce(rangeAfterTap, null);
  expect(range).toEqual(days && { from: `2026-01-${days[0]}`, to: `2026-01-${days[1]}` });
});
