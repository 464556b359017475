/*
 * Checks how names are cut for tiles, including names that have to stay whole.
 */
import { calledName, shortName } from './TileName';

test.each([
  ['Nguyễn Hoàng Anh Tuấn', 'Nguyễn … Anh Tuấn'],
  ['Alexandra Montgomery Smith', 'Alexandra … Smith'],
  ['Khánh Linh Nguyễn', 'Khánh Linh Nguyễn'],
  ['Maximilian Montgomery-Smythe', 'Maximilian Montgomery-Smythe'],
])('two lines of a tile show %s as %s', (name, shown) => expect(shortName(name)).toBe(shown));

// The limit is ten characters: a pair of words with exactly ten stays, one with eleven is cut to
// the last word.
test.each([
  ['Nguyễn Thị Hương', 'Thị Hương'],
  ['Tran Quang Minh', 'Quang Minh'],
  ['Nguyễn Hoàng Bảo Ngọc', 'Bảo Ngọc'],
  ['Phạm Phương Thảo', 'Thảo'],
  ["Nguyễn Thị Phương's +1", "Phương's +1"],
  ['Đặng Phúc', 'Đặng Phúc'],
  ['Khánh Linh Nguyễn', 'Khánh Linh Nguyễn'],
  ['María José García López', 'María José García López'],
])('one short line shows %s as %s', (name, shown) => expect(calledName(name)).toBe(shown));
