const NUMBERS = ['0', '1', '2', '4', '11', '21', '100', '-1', '2.5', '1,5', '99999999999999999999', '.', ''];
const EMAILS = ['omar@demo.test', 'new@example.test', 'no address', ''];
const TEXTS = [
  ...NUMBERS.slice(0, 6),
  '',
  '   ',
  'a',
  'park',
  'Sunday doubles',
  'Nguyễn Thị Hạnh',
  '🏓👨‍👩‍👧 مرحبا',
  '@',
  '#club @Omar https://example.test/a?b=%',
  '<b>"x"</b> \'; -- \\ ([*+? $& 100%',
  '../a/b?c=d&e#f',
  '__proto__',
  'constructor',
  'first line\nsecond line',
  'W'.repeat(300),
  'a long story '.repeat(200),
];

/** What to type into a field of this input mode or type: ordinary values, and those that tend to break code. */
export function inputsFor(field: string): string[] {
  if (/numeric|decimal|number|tel/.test(field)) return NUMBERS;
  return field === 'email' ? EMAILS : TEXTS;
}
