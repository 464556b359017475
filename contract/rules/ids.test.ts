import { isUuid, toId } from './ids.ts';
import { isSlug } from './slugs.ts';

test('only positive integers are ids', () => {
  expect(['57', 57].map(toId)).toEqual([57, 57]);
  const others = ['5,9', '5e3', ' 5', '-1', '0', '', '1.5', 'K7MPX2', '99999999999999999', 0, -1, NaN, null];
  expect(others.map(toId).filter((id) => id !== null)).toEqual([]);
});

test('isUuid accepts only a complete UUID', () => {
  const id = '3f2504e0-4f89-11d3-9a0c-0305e82c3301';
  expect(isUuid(id)).toBe(true);
  expect([`${id}/..`, id.replaceAll('-', ''), id.slice(1), 57, null].some(isUuid)).toBe(false);
});

test('a slug contains no URL delimiters', () => {
  expect(['linh.tran', 'đá-bóng', 'Club_7'].every(isSlug)).toBe(true);
  expect(['', 'a b', 'a/b', 'a?b', 'a#b', '50%', 'a&b', 'a\\b', '@a', 'a\n'].some(isSlug)).toBe(false);
});
