/*
 * Checks which links are found in a text and what pressing one does, with the platform's link
 * opening and clipboard mocked. The table runs `findLinks` together with the digit rule. The other
 * tests go through `press`, which returns the arguments of the action sheet, so that a test can
 * run an option's action itself. `links.open` is shared by all tests, while the service mocks are
 * made anew for each press.
 */
import i18n from '~/common/i18n';
import { links } from '~/platform/links';
import type { StoresServices } from '~/stores/StoresServices';
import { findLinks } from './findLinks';
import { MinNumPhoneMatcher } from './MinNumPhoneMatcher';
import { onAutolinkPress } from './onAutolinkPress';

jest.mock('~/platform/links', () => ({ links: { open: jest.fn() } }));
jest.mock('~/platform/clipboard', () => ({ copyText: jest.fn() }));

// The cases cover a full stop that is not part of the URL, five digits that are too few for the
// rule, and digits inside a URL, which must not become a second link.
test.each([
  ['see www.zumaro.app/m/AB1?at=x9.', [['url', 'http://www.zumaro.app/m/AB1?at=x9']]],
  ['ask linh@zumaro.app', [['email', 'mailto:linh@zumaro.app']]],
  ['call 123456 or 12345', [['min-num-phone', 'tel:123456']]],
  ['https://example.com/123456', [['url', 'https://example.com/123456']]],
])('%s', (text, found) => {
  const all = findLinks(text, [MinNumPhoneMatcher]);
  expect(all.map(({ match, url }) => [match.getType(), url])).toEqual(found);
  // `LinkedText` cuts the plain text by these offsets, so a wrong one would repeat or swallow
  // characters around the link.
  for (const { start, end, text: shown } of all) expect(text.slice(start, end)).toBe(shown);
});

function press(url: string, type: string, email?: string) {
  const showActionSheet = jest.fn();
  const open = jest.fn(async () => true);
  const isOwn = (address: string) => address.startsWith('https://zumaro.app/');
  const services = { app: { ui: { showActionSheet }, url: { open, isOwn } } } as unknown as StoresServices;
  onAutolinkPress(url, { getType: () => type, email }, services);
  // The sheet is undefined if the press did not ask for one, as with phone numbers.
  return { open, sheet: showActionSheet.mock.calls[0]?.[0] };
}

beforeAll(() => i18n.init());
// Clears the recorded calls but keeps the implementations; the `not.toHaveBeenCalled` checks would
// otherwise see calls from earlier tests.
beforeEach(() => jest.clearAllMocks());

test('a link to our own site opens in the app, any other through the system', async () => {
  const own = press('https://zumaro.app/m/AB1', 'url');
  expect(own.sheet.title).toBe('https://zumaro.app/m/AB1');
  await own.sheet.options[0].action();
  expect(own.open).toHaveBeenCalledWith('https://zumaro.app/m/AB1');
  expect(links.open).not.toHaveBeenCalled();

  // Other sites have paths like ours.
  const foreign = press('https://videos.example/c/linh', 'url');
  // The action returns no promise to wait for. For a foreign address `openAddress` calls
  // `links.open` before it first awaits, so the call is already recorded here.
  await foreign.sheet.options[0].action();
  expect(foreign.open).not.toHaveBeenCalled();
  expect(links.open).toHaveBeenCalledWith('https://videos.example/c/linh');
});

test('an e-mail link prompts with the bare address, and a phone number is dialled at once', async () => {
  const mail = press('mailto:linh@zumaro.app', 'email', 'linh@zumaro.app');
  expect(mail.sheet.title).toBe('linh@zumaro.app');
  await mail.sheet.options[0].action();
  expect(links.open).toHaveBeenCalledWith('mailto:linh@zumaro.app');
  expect(press('tel:123456', 'phone').sheet).toBeUndefined();
  expect(links.open).toHaveBeenLastCalledWith('tel:123456');
});
