/*
 * Checks text lookup, placeholders, plural forms and locale handling on the shared `i18n`
 * instance, and the currency table against the community catalogue. The instance keeps its
 * language and country between tests, so it is initialised again before each one. Failed lookups
 * show up as console warnings, which a spy records instead of printing.
 */
import { CommunitiesCatalogue } from 'contract';
import { autorun } from 'mobx';
import i18n, { LOCALE_CONFIG } from '.';

const warnings = jest.spyOn(console, 'warn').mockImplementation(() => {});
/**
 * Joins the arguments of a call with spaces, so that a tag and a message passed separately compare
 * as one line.
 */
const warned = () => warnings.mock.calls.map((call) => call.join(' '));

beforeEach(() => {
  warnings.mockClear();
  i18n.init();
});

// 'de' keeps its own `langLocale` but has no entry among the supported languages, so its texts are
// English.
test.each([
  ['VI-vn', 'vi-vn', 'vi'],
  ['en-GB', 'en-gb', 'en'],
  ['de', 'de', 'en'],
  [undefined, 'en-us', 'en'],
])('the locale %s', (tag, langLocale, language) => {
  i18n.changeLocale(tag);
  expect(i18n).toMatchObject({ langLocale, language });
});

test('a text is looked up by country, then by language, then in English', () => {
  const level = () => i18n.s('sports:tennis.levels.beginner');
  expect(level()).toBe('Beginner');
  i18n.changeCountry('USA');
  expect(level()).toBe('Beginner');
  // A new country changes no text until this call; `init` below needs no separate one.
  i18n.compile();
  expect(level()).toBe('NTRP 3.0');

  i18n.init('vi', 'USA');
  expect(level()).toBe('NTRP 3.0');
  i18n.init('vi', 'VNM');
  expect(level()).toBe('Cơ bản');
  expect(i18n.s('common:Zumaro')).toBe('Zumaro');
});

test("a sport's own text replaces the one that sports share", () => {
  const level = (sport: string) => i18n.s(`sports:${sport}.levels.beginner`);
  expect([level('golf'), level('pickleball')]).toEqual(['Beginner', 'Beginner (2.5)']);
});

test('an unknown key gives an empty string, so that a second key can be tried, and warns once', () => {
  expect(i18n.s('common:no_such_text') || i18n.s('common:cancel')).toBe('Cancel');
  // The first key has already failed above, so five failed lookups give four warnings.
  // 'common:constructor' must not find the property that plain objects inherit.
  for (const key of ['common:no_such_text', 'nowhere:cancel', 'cancel', 'common:constructor']) {
    expect(i18n.s(key)).toBe('');
  }
  expect(warned()).toHaveLength(4);
  expect(warned()[0]).toBe('[i18n] Could not look up string value for this key - common:no_such_text');
});

test('placeholders are replaced only by the given values', () => {
  // 0 must not count as missing, '$&' must not act as a replacement pattern, and an inserted
  // '${a}' must not be filled in again.
  expect(i18n.interpolate('${a} and ${b}: ${a}', { a: 0, b: '$& ${a}' })).toBe('0 and $& ${a}: 0');
  expect(() => i18n.interpolate('${toString}', {})).toThrow('toString is not given');

  const unfilled = '${duration} ${duration|hour|hours}';
  expect(i18n.s('datetime:duration_hours', { duration: 2 })).toBe('2 hours');
  expect(i18n.s('datetime:duration_hours')).toBe(unfilled);
  expect(i18n.s('datetime:duration_hours')).toBe(unfilled);
  expect(warned()).toEqual([
    '[i18n] Missing data for string - datetime:duration_hours, Inner Error: duration is not given',
  ]);
});

test.each([
  [0, '0 matches to go'],
  [1, '1 match to go'],
  ['1', '1 match to go'],
  [1.5, '1.5 matches to go'],
  [21, '21 matches to go'],
])('a count of %p reads "%s"', (count, text) => {
  expect(i18n.s('competitions:num_matches_remaining', { count })).toBe(text);
});

test('decimals are written as in the language, except in strings', () => {
  i18n.init('vi');
  expect(i18n.s('datetime:duration_hours', { duration: 1.5 })).toBe('1,5 giờ');
  expect(i18n.s('common:level_and_up', { level: '3.5' })).toBe('3.5 trở lên');
});

test('each count in a text gets its own plural form', () => {
  const text = '${a} ${a|set|sets} in ${b} ${b|match|matches}';
  expect(i18n.interpolate(text, { a: 3, b: 1 })).toBe('3 sets in 1 match');
});

test('observers of a text re-run when the language changes', () => {
  // `autorun` runs once immediately and again after `init`, hence two entries. Stopping it keeps
  // later tests from triggering it through the shared instance.
  const shown: string[] = [];
  const stop = autorun(() => shown.push(i18n.s('common:cancel')));
  i18n.init('vi');
  stop();
  expect(shown).toEqual(['Cancel', 'Hủy']);
});

test('every community has its currency', () => {
  const { communities } = CommunitiesCatalogue;
  // A locale without a row gives undefined, which also differs from the currency, so it is listed
  // too.
  expect(communities.filter(({ locale, currency }) => LOCALE_CONFIG[locale]?.currency !== currency)).toEqual(
    [],
  );
});
