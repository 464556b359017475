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

test('drawn codes have the form that is asked for, from the first letter to the last', () => {
  expect(drawMeetCode(lowest)).toBe('BBBBBB');
  expect(drawMeetCode(highest)).toBe('Z99999');
  expect(drawClubCode(highest)).toBe('Z9999');
  expect(isMeetCode(drawMeetCode(highest))).toBe(true);
  expect(isClubCode(drawClubCode(lowest))).toBe(true);
  expect(drawAccessToken(highest)).toMatch(/^[a-z][A-Za-z0-9]{31}$/);
});

test('people may type a code as they like, but not another one', () => {
  expect(normaliseCode(' k7mpx2 ')).toBe('K7MPX2');
  expect(isMeetCode(' k7mpx2 ')).toBe(true);
  expect(['7KMPX2', 'K7MPX', 'K7MPX22', 'K7MPO2', ''].filter(isMeetCode)).toEqual([]);
});
