import { Geolocation, type Place } from '~/common/device/Geolocation';
import type { Meet } from '~/stores/meets';
import { MapPin } from './MapPin';
import { PlaceSearch, recentPlaces } from './PlaceSearch';

const CENTRE = { latitude: 34, longitude: -118 };
const place = (name: string): Place => ({ place_id: name, name, formatted_address: name });

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('recent places of the community: one per address, hosted ones first, at most six', () => {
  const at = (name: string, isHost = false) =>
    ({ communityId: 4, location: { name, address: name }, userParticipant: { isHost } }) as Meet;
  const meets = [
    at('to_be_determined'),
    ...['A', 'B', 'C', 'D', 'E', 'F'].map((name) => at(name)),
    at('B', true),
    at('G', true),
    { ...at('Honolulu', true), communityId: 10 } as Meet,
  ];
  expect(recentPlaces(meets, 4).map(({ name }) => name)).toEqual(['G', 'A', 'B', 'C', 'D', 'E']);
});

test('the search is debounced, and drops a late response to an older text', async () => {
  const respond = new Map<string, (places: Place[]) => void>();
  jest
    .spyOn(Geolocation, 'search')
    .mockImplementation((text) => new Promise((done) => respond.set(text, done)));
  const search = new PlaceSearch(CENTRE);
  for (const [text, pause] of [
    ['p', 150],
    ['pa', 200],
    ['park', 200],
  ] as const) {
    search.onSearch(text);
    await jest.advanceTimersByTimeAsync(pause);
  }
  expect([...respond.keys()]).toEqual(['pa', 'park']);

  respond.get('park')!([place('Park')]);
  respond.get('pa')!([place('Palace')]);
  await jest.advanceTimersByTimeAsync(0);
  expect(search.results).toEqual([place('Park')]);
});

test('the map gives the spot under the pin, never the one before', async () => {
  jest
    .spyOn(Geolocation, 'geocodePosition')
    .mockImplementation(async ({ latlng }) =>
      latlng === '0, 0' ? [] : [{ place_id: 'id', formatted_address: '1 Main St, Los Angeles' }],
    );
  const pin = new MapPin(CENTRE);
  pin.onMove({ latitude: 35, longitude: -117 });
  expect(await pin.lookUp()).toMatchObject({ name: '1 Main St', latitude: 35, longitude: -117 });
  pin.onMove({ latitude: 0, longitude: 0 });
  expect(await pin.lookUp()).toBeNull();
  expect(pin.named('Beach')).toMatchObject({ name: 'Beach', latitude: 0, longitude: 0 });
});
