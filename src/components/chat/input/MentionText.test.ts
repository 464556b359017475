/*
 * Checks MentionText without rendering: each case is parsed with read, then edited, searched for a
 * keyword or given a chosen person, and the result is compared as display text, encoded text or
 * keyword.
 */
import { MentionText } from './MentionText';

const read = (text: string) => MentionText.read(text);

test.each([
  ['Hi @[Ana](5), and @[Bảo Ngọc](17)!', 'Hi @Ana, and @Bảo Ngọc!'],
  ['@[Ana](5)', '@Ana'],
  [String.raw`@[Ben [B\]](6) and @[\\o/](7)`, String.raw`@Ben [B] and @\o/`],
  ['no one, ana@example.com', 'no one, ana@example.com'],
  ['', ''],
])('%s is displayed as %s and encodes back unchanged', (encoded, shown) => {
  expect([read(encoded).shown, read(encoded).encoded]).toEqual([shown, encoded]);
});

test.each([
  ['before it', 'Oh, hi @Ana bye', 'Oh, hi @[Ana](5) bye'],
  ['behind it', 'Hi @Ana bye now', 'Hi @[Ana](5) bye now'],
  ['right behind it', 'Hi @Anas bye', 'Hi @[Ana](5)s bye'],
  ['within it', 'Hi @An bye', 'Hi @An bye'],
  ['all of it', '', ''],
  ['over it', 'Hi all', 'Hi all'],
])('typing %s', (_, shown, encoded) => {
  expect(read('Hi @[Ana](5) bye').typed(shown).encoded).toBe(encoded);
});

test.each([
  ['Hi @', ''],
  ['@an', 'an'],
  ['Hi @Thu Tr', 'Thu Tr'],
  ['ana@example', null],
  ['Hi @[Ana](5)', null],
  ['Hi @[Ana](5) and', null],
  ['Hi @[Ana](5) @b', 'b'],
])('"%s" looks for %p', (encoded, keyword) => {
  const text = read(encoded);
  expect(text.keywordAt(text.shown.length)).toBe(keyword);
});

test('a chosen mention replaces the typed keyword, between other mentions', () => {
  const text = read('@[Ana](5) @b and @[Cam](7)');
  // The cursor counts display characters, not encoded ones. Here it is 7, the keyword "b" has
  // length 1, so the mention starts at 7 - 1 - 1 = 5, and the space already behind the cursor is
  // reused.
  const cursor = '@Ana @b'.length;
  expect(text.mention({ id: '6', name: 'Ben [B]' }, cursor).encoded).toBe(
    String.raw`@[Ana](5) @[Ben [B\]](6) and @[Cam](7)`,
  );
  // Nothing follows the cursor, so a space is appended.
  expect(read('@b').mention({ id: '6', name: 'Ben' }, 2).encoded).toBe('@[Ben](6) ');
});
