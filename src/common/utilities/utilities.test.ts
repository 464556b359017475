/*
 * Tests the shared helpers through the folder's index, so it also covers what that index exports.
 * Most cases are tables or lists of input and expected output. The name helper depends on the
 * app's current language, which its test sets first.
 */
import {
  alphaNumCompare,
  calculateDistance,
  currencyFormat,
  firstNameOf,
  generateTimeUUID,
  generateUUID,
  isEmailValid,
  isEmojiOnly,
  localeIncludes,
  matchesWholeSegment,
  slugify,
  truncateString,
  urlDecoded,
  urlEncoded,
} from '.';
import i18n from '../i18n';

test('UUIDs have the right version and are unique, even within one millisecond', () => {
  const time = Date.UTC(2026, 4, 1);
  const ids = Array.from({ length: 1000 }, () => generateTimeUUID(time));
  expect(new Set([...ids, ...ids.map(() => generateUUID())]).size).toBe(2000);
  // The 4 and the [89ab] are the version and variant bits that `generateUUID` forces: a random
  // byte ff becomes 4f at index 6 and bf at index 8.
  expect(generateUUID()).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  // A time-based UUID puts the lowest bits of its timestamp first, so the parts are joined in
  // reverse, without the version digit.
  const [low, middle, high] = ids[0]!.split('-');
  expect(high![0]).toBe('1');
  const steps = BigInt(`0x${high!.slice(1)}${middle}${low}`);
  // The timestamp counts steps of 100 nanoseconds since 15 October 1582, 10,000 to a millisecond.
  // The integer division drops whatever tells apart ids of the same millisecond.
  expect(Number(steps / 10_000n) + Date.UTC(1582, 9, 15)).toBe(time);
});

// For "5" in "/overlays/clubs/15/detail/5", the hit inside 15 is rejected because a 1 precedes it,
// and the loop finds the last segment.
test.each([
  ['/overlays/meet-detail/57', '/overlays/meet-detail/5', false],
  ['/overlays/meet-detail/5/chat', '/overlays/meet-detail/5', true],
  ['/overlays/meet-detail/5?at=x', '/overlays/meet-detail/5', true],
  ['/overlays/clubs/15', '5', false],
  ['/overlays/clubs/15/detail/5', '5', true],
  ['meet.57', 'meet.5', false],
  ['meet.5', 'meet.5', true],
  ['/overlays/chats/7', '/overlays/chat', true],
  ['/overlays/chats/7', '', false],
])('%s contains %s: %s', (address, part, holds) => expect(matchesWholeSegment(address, part)).toBe(holds));

// Unicode counts digits and "#" as emoji, so "123" would pass if the pattern didn't demand a
// keycap after them. Spaces are removed before matching.
test.each([
  ['👍🏽 ❤️❤️', true],
  ['🇻🇳👩‍👩‍👧‍👦', true],
  ['5️⃣', true],
  ['✌', true],
  ['123', false],
  ['#1', false],
  ['😀a', false],
  ['', false],
])('"%s" is only emoji: %s', (text, only) => expect(isEmojiOnly(text)).toBe(only));

test('text helpers handle English and Vietnamese', () => {
  const courts = ['Court 10', 'Court 2', 'A B', 'A', null];
  // Null is compared as an empty text and comes first. "A" precedes "A B" because its absent
  // second word also counts as empty.
  expect(courts.toSorted(alphaNumCompare)).toEqual([null, 'A', 'A B', 'Court 2', 'Court 10']);
  expect(alphaNumCompare('Court 2', 'Court 10', 'desc')).toBeGreaterThan(0);
  expect([localeIncludes('Trần Văn Đức', 'tran duc'), localeIncludes('An', 'Anh')]).toEqual([true, false]);
  expect([localeIncludes("Ann O'Neill", 'o’n'), localeIncludes('Ann O’Neill', "o'n")]).toEqual([true, true]);
  expect(slugify('  Bóng Đá & Tennis ')).toBe('bong-da-and-tennis');
  expect(slugify('Bóng Đá & Tennis', '_')).toBe('bong_da_and_tennis');
  // The ellipsis counts towards the limit: 8 characters and "…" make 9. A text of exactly 9 is
  // left whole.
  expect([truncateString('Thao Dien Club', 9), truncateString('Thao Dien', 9)]).toEqual([
    'Thao Die…',
    'Thao Dien',
  ]);
  expect(['an@x.vn', ' an@x.vn ', 'an@x', 'a n@x.vn', 'an@x..vn', 'an@@x.vn'].map(isEmailValid)).toEqual([
    true,
    true,
    false,
    false,
    false,
    false,
  ]);
});

test.each([
  ['en', 'Anna Berg', 'Anna'],
  ['en', '#12 Anna', 'Anna'],
  ['vi', 'Nguyễn Thị Hạnh', 'Nguyễn Thị Hạnh'],
])('the short form of a name in %s: %s', (language, name, short) => {
  // `firstNameOf` reads the language at each call, so it must be set before.
  i18n.init(language);
  expect(firstNameOf(name)).toBe(short);
});

test('numbers', () => {
  // One degree of latitude is 69.09 miles, or 110.55 km at 1.6 km to the mile, just under the half
  // that would round up. A latitude of 0 counts as unknown and gives null, whereas two equal
  // points give 0.
  expect([
    calculateDistance('km', 10, 106, 11, 106),
    calculateDistance('mi', 10, 106, 11, 106),
    calculateDistance('km', 10, 106, 0, 106),
    calculateDistance('km', 10, 106, 10, 106),
  ]).toEqual([110.5, 69.1, null, 0]);
  // Whole amounts have no decimals. An unknown locale such as "xx" has no configuration, so no
  // symbol is added.
  expect([
    currencyFormat('en-US', 1234.5),
    currencyFormat('en-US', 0),
    currencyFormat('vi-VN', 120_000),
    currencyFormat('xx', 7),
  ]).toEqual(['$1,234.50', '$0', '120.000 ₫', '7']);
});

test.each([undefined, null, ''])(
  "an amount without a community's locale (%p) is written in the device's",
  (locale) => {
    // A missing locale reaches `Intl` as undefined, which selects the default locale, as
    // `toLocaleString` does.
    expect(currencyFormat(locale, 1200)).toBe((1200).toLocaleString());
  },
);

test('encoding and decoding outside text never throws', () => {
  // The lone half becomes U+FFFD, encoded as %EF%BF%BD, while the complete pair of the ball is
  // untouched.
  expect(urlEncoded('a b\ud83d 🎾')).toBe(`a%20b%EF%BF%BD%20${encodeURIComponent('🎾')}`);
  expect([urlDecoded('a%20b'), urlDecoded('100%')]).toEqual(['a b', '100%']);
});
