/*
 * Compares the button labels for a visitor and for an invited user in the same meet.
 */
import i18n from '~/common/i18n';
import { acceptLabel, joinLabel } from './joinLabel';

// The expected values are the displayed English texts, so the translations must be loaded first.
beforeAll(() => i18n.init());

test.each([
  ['an open meet', {}, 'Join meet', 'Accept'],
  ['a full meet', { isFull: true }, 'Join waitlist', 'Join waitlist'],
  [
    'a full meet that needs approval',
    { isFull: true, isAutoApprovedUser: false },
    'Ask to join',
    'Join waitlist',
  ],
  ['a full meet, to a coach', { isFull: true, hasRole: true }, 'Join waitlist', 'Accept'],
  ['a full golf meet', { isFull: true, isGolfTeeTime: true }, 'Join meet', 'Accept'],
])('the button of %s says what it will do', (_, state, forVisitor, forInvited) => {
  // Each case changes a meet that is open and not full. For a full one needing approval, joinLabel
  // stops at the approval, while acceptLabel skips it and names the waitlist.
  const meet = { isAutoApprovedUser: true, isFull: false, isGolfTeeTime: false, hasRole: false, ...state };
  expect([joinLabel(meet), acceptLabel(meet, meet.hasRole)]).toEqual([forVisitor, forInvited]);
});
