import { shortName } from './TileName';

test.each([
  ['Nguyễn Hoàng Anh Tuấn', 'Nguyễn … Anh Tuấn'],
  ['Alexandra Montgomery Smith', 'Alexandra … Smith'],
  ['Khánh Linh Nguyễn', 'Khánh Linh Nguyễn'],
  ['Maximilian Montgomery-Smythe', 'Maximilian Montgomery-Smythe'],
])('two lines of a tile show %s as %s', (name, shown) => expect(shortName(name)).toBe(shown));
