import {
  drawAccessToken,
  drawClubCode,
  drawMeetCode,
  isClubCode,
  isMeetCode,
  normaliseCode,
  type RandomBelow,
} from './codes.ts';

const lowest: RandomBelow = () => 0;
const highest: RandomBelow = (below) => below - 1;

test('generated codes have the required format', () => {
  expect(drawMeetCode(lowest)).toBe('BBBBBB');
  expect(drawMeetCode(highest)).toBe('Z99999');
  expect(drawClubCode(highest)).toBe('Z9999');
  expect(isMeetCode(drawMeetCode(highest))).toBe(true);
  expect(isClubCode(drawClubCode(lowest))).toBe(true);
  expect(drawAccessToken(highest)).toMatch(/^[a-z][A-Za-z0-9]{31}$/);
});

test('codes ignore case and surrounding spaces, and malformed ones are rejected', () => {
  expect(normaliseCode(' k7mpx2 ')).toBe('K7MPX2');
  expect(isMeetCode(' k7mpx2 ')).toBe(true);
  expect(['7KMPX2', 'K7MPX', 'K7MPX22', 'K7MPO2', ''].filter(isMeetCode)).toEqual([]);
});
