/*
 * Checks the press rules and the removal of deleted tags with tables of choices before and after.
 */
import { choose, type ClubChoice, withoutDeleted } from './clubChoice';

const club = (id: number, ...tags: string[]): ClubChoice => ({ id, tags });

// Each press is on club 1, so club 2 plays the other club. A new tag goes to the end, and
// `toEqual` checks that order.
test.each([
  ['nothing', null, 'all', club(1)],
  ['another club', club(2, 'b'), 'all', club(1)],
  ['nothing', null, 'a', club(1, 'a')],
  ['another club', club(2, 'b'), 'a', club(1, 'a')],
  ['the whole club', club(1), 'all', null],
  ['some tags', club(1, 'a', 'b'), 'all', club(1)],
  ['the whole club', club(1), 'a', club(1, 'a')],
  ['another tag', club(1, 'b'), 'a', club(1, 'b', 'a')],
  ['this tag', club(1, 'a'), 'a', null],
  ['this tag and another', club(1, 'a', 'b'), 'a', club(1, 'b')],
])('with %s chosen, a press on "%#"', (_, before, pressed, after) => {
  expect(choose(before, 1, pressed)).toEqual(after);
});

// The club still has "a" and "b", so only "gone" is dropped.
test.each([
  [club(1, 'a', 'gone'), club(1, 'a')],
  [club(1, 'gone'), null],
  [club(1), club(1)],
])('a deleted tag never turns the choice into the whole club: %j', (before, after) => {
  expect(withoutDeleted(before, ['a', 'b'])).toEqual(after);
});
