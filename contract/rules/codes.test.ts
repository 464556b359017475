import {
  generateAccessToken,
  generateClubCode,
  generateMeetCode,
  isClubCode,
  isMeetCode,
  normaliseCode,
  type RandomBelow,
} from './codes.ts';

const lowest: RandomBelow = () => 0;
const highest: RandomBelow = (below) => below - 1;

test('generated codes have the required format', () => {
  expect(generateMeetCode(lowest)).toBe('BBBBBB');
  expect(generateMeetCode(highest)).toBe('Z99999');
  expect(generateClubCode(highest)).toBe('Z9999');
  expect(isMeetCode(generateMeetCode(highest))).toBe(true);
  expect(isClubCode(generateClubCode(lowest))).toBe(true);
  expect(generateAccessToken(highest)).toMatch(/^[a-z][A-Za-z0-9]{31}$/);
});

test('codes ignore case and surrounding spaces, and malformed ones are rejected', () => {
  expect(normaliseCode(' k7mpx2 ')).toBe('K7MPX2');
  expect(isMeetCode(' k7mpx2 ')).toBe(true);
  expect(['7KMPX2', 'K7MPX', 'K7MPX22', 'K7MPO2', ''].filter(isMeetCode)).toEqual([]);
});
