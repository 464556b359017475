/*
 * Pins down the review rules at their edges: the tag limit, the route's type parameter and the
 * public warning count.
 */
import { ReviewType, UserReviewTags } from 'contract';
import { areWarningsPublic, initialType, toggleTag } from './reviewRules';

const { Endorsement, Feedback, Warning } = ReviewType;

// Adding Helpful makes four tags, and keeping the last three drops Fair.
test('a fourth tag replaces the oldest, and a second tap removes a tag', () => {
  const { Fair, Funny, Smart, Helpful } = UserReviewTags;
  expect(toggleTag([Fair, Funny, Smart], Helpful)).toEqual([Funny, Smart, Helpful]);
  expect(toggleTag([Fair, Funny], Fair)).toEqual([Funny]);
});

// Route parameters arrive as text. 'nonsense' becomes NaN, which equals no type, and Feedback is
// not readable on another player's page, so both fall back to Endorsement.
test.each([
  [undefined, false, Endorsement],
  ['nonsense', false, Endorsement],
  [`${Feedback}`, false, Feedback],
  [`${Feedback}`, true, Endorsement],
  [`${Warning}`, true, Warning],
])("the route type %s (another player's page: %s) lists type %s", (parameter, isOther, expected) => {
  expect(initialType(parameter, isOther)).toBe(expected);
});

test('exactly three warnings are still hidden', () => {
  expect([3, 4].map(areWarningsPublic)).toEqual([false, true]);
});
