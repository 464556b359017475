import {
  generateAccessToken,
  generateClubCode,
  generateMeetCode,
  isClubCode,
  normaliseCode,
  type RandomBelow,
} from './codes.ts';

const lowest: RandomBelow = () => 0;
const highest: RandomBelow = (below) => below - 1;

test('generated codes have the required format', () => {
  expect(generateMeetCode(lowest)).toBe('BBBBBB');
  expect(generateMeetCode(highest)).toBe('Z99999');
  expect(generateClubCode(highest)).toBe('Z9999');
  expect(isClubCode(generateClubCode(lowest))).toBe(true);
  expect(generateAccessToken(highest)).toMatch(/^[a-z][A-Za-z0-9]{31}$/);
});

test('codes ignore case and surrounding spaces, and malformed ones are rejected', () => {
  expect(normaliseCode(' k7mpx2 ')).toBe('K7MPX2');
  expect(isClubCode(' k7mpx ')).toBe(true);
  expect(['7KMPX', 'K7MP', 'K7MPX2', 'K7MPO', ''].filter(isClubCode)).toEqual([]);
});
