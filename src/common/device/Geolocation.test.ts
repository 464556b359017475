/*
 * Tests the device position with a fake reader, and the map requests with a fake `fetch` whose
 * replies are queued by `answer`. The exact URLs are checked as well, so a renamed or reordered
 * parameter can fail a test.
 */
import { PositionError, PositionFailure } from '~/platform/position';
import { Configuration } from '../configuration';
import { DeviceGeolocation } from './Geolocation';

const mockRead = jest.fn();
// The rest of the module stays real, because the tests need the actual `PositionError` and its
// codes.
jest.mock('~/platform/position', () => ({
  ...jest.requireActual('~/platform/position'),
  // The wrapper looks up `mockRead` only when called, since Jest moves `jest.mock` above the
  // constant's declaration.
  readPosition: () => mockRead(),
}));

const get = jest.fn();
const answer = (body: unknown) => get.mockResolvedValueOnce({ json: async () => body });

beforeEach(() => {
  globalThis.fetch = get;
  // The ampersand in the key shows whether query values are escaped.
  Configuration.settings = { ...Configuration.settings, MAPS_BASE_URL: 'http://maps', MAPS_API_KEY: 'k&y' };
});

test('a failed position read clears the previous position, and identifies a denied permission', async () => {
  const geolocation = new DeviceGeolocation();
  mockRead.mockResolvedValueOnce({ latitude: 10.7, longitude: 106.6, accuracy: 5 });
  await expect(geolocation.getPosition()).resolves.toEqual({ latitude: 10.7, longitude: 106.6 });
  mockRead.mockRejectedValueOnce(new PositionError(PositionFailure.Refused));
  await expect(geolocation.getPosition()).rejects.toMatchObject({ code: 1 });
  // Without the reset, the coordinates of the first read would still be here.
  expect(geolocation.currentCoords).toEqual({ latitude: null, longitude: null });
});

test('searching names a place by its main text, else by the start of its description', async () => {
  const description = 'Court 5, District 1, City';
  answer({
    predictions: [
      { place_id: 'a', description },
      { place_id: 'b', description, structured_formatting: { main_text: 'Centre Court' } },
    ],
  });
  const places = await new DeviceGeolocation().search('court & co', 10.7, 106.6, 'session');
  expect(places.map(({ name }) => name)).toEqual(['Court 5', 'Centre Court']);
  // The key's '&' must arrive as '%26', or it would start a new parameter.
  expect(get).toHaveBeenLastCalledWith(
    'http://maps/maps/api/place/autocomplete/json?key=k%26y&language=en&input=court%20%26%20co&radius=50000' +
      '&location=10.7%2C106.6&sessiontoken=session',
  );
});

test('an unknown place is an error, and an unknown address gives no results', async () => {
  const geolocation = new DeviceGeolocation();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // The reply has no `result`, so destructuring it is what rejects.
  answer({ status: 'NOT_FOUND' });
  await expect(geolocation.getPlacesDetail('gone', 'session')).rejects.toThrow();
  expect(get.mock.lastCall![0]).toMatch(
    /placeid=gone&.*&fields=formatted_address%2Cgeometry%2Cname%2Cplace_id$/,
  );
  // Here `results` is missing, while the next case makes the request itself fail. Both end in an
  // empty list.
  answer({ status: 'ZERO_RESULTS' });
  await expect(geolocation.geocodePosition({ latlng: '10.7, 106.6' })).resolves.toEqual([]);
  get.mockRejectedValueOnce(new TypeError('offline'));
  await expect(geolocation.geocodePosition({ latlng: '10.7, 106.6' })).resolves.toEqual([]);
});
