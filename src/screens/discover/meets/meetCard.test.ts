/*
 * Pins down two pure functions of the meet card: which text key the badge gets for a user's
 * status, and which faces, open places and overflow count the avatar row holds.
 */
import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import { MeetUserStatus } from '~/stores/meets';
import { avatarsOf, badgeOf } from './meetCard';

test.each([
  [MeetUserStatus.Invited, 'common:invited', 'common:full'],
  [MeetUserStatus.Hosting, 'common:hosting', 'common:full'],
  [MeetUserStatus.Confirmed, 'common:joining', 'common:joining'],
  [MeetUserStatus.Cancelled, 'common:cancelled', 'common:cancelled'],
  [MeetUserStatus.Guest, undefined, 'common:full'],
])('the badge of %s, with an open place and without', (userStatus, ...expected) => {
  // With 4 places, 3 confirmed leaves one open and 4 fills the meet, so each row lists the key for
  // both cases.
  expect(
    [3, 4].map((confirmed) => badgeOf({ userStatus, numPlayers: 4, counts: { confirmed } })?.i18nKey),
  ).toEqual(expected);
});

test.each([
  [8, 3, 'ooo...'],
  [4, 1, 'o...'],
  [12, 10, 'oooooo+4'],
  [100, 7, 'ooooo+2'],
])('%i places with %i approved players show as %s', (numPlayers, approved, expected) => {
  const entry = (status: MeetParticipantStatus) => ({
    status,
    referenceType: MeetParticipantType.Reserved,
    referenceId: null,
    isHost: false,
    isCoach: false,
  });
  // The waitlisted entry comes first, so counting it would add one more face than expected.
  const participants = [
    entry(MeetParticipantStatus.Waitlist),
    ...Array.from({ length: approved }, () => entry(MeetParticipantStatus.Approved)),
  ];
  const marks = avatarsOf({ counts: { confirmed: approved }, numPlayers, participants }).map(
    ({ count, referenceType }) => (count ? `+${count}` : referenceType === 'empty-slot' ? '.' : 'o'),
  );
  expect(marks.join('')).toBe(expected);
});
