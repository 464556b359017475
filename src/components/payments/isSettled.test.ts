import { MeetParticipantStatus, MeetParticipantTag, MeetParticipantType } from 'contract';
import { Meet } from '~/stores/meets';
import { PaymentTransaction } from '~/stores/payments';
import { ME, openApp } from '../../../test/openApp';
import { meet, participant } from '../../../test/records/meets';
import { owedByUser, owesNothing } from './isSettled';

const { Paid, Cash, FeeWaived, Unpaid } = MeetParticipantTag;
const own = (tags: MeetParticipantTag[]) => participant({ id: 1, reference_id: ME, tags });
const guest = (tags: MeetParticipantTag[], status: MeetParticipantStatus = MeetParticipantStatus.Approved) =>
  participant({ id: 2, reference_type: MeetParticipantType.PlusOne, reference_id: ME, tags, status });

test.each([
  ['who has paid', [own([Paid])], true],
  ['who said how they pay', [own([Cash])], false],
  ['whose guest has not paid', [own([Paid]), guest([])], false],
  ['whose guest is free', [own([Paid]), guest([FeeWaived])], true],
  ['who has paid, unlike another player', [own([Paid]), participant({ id: 3, reference_id: 9 })], true],
  ['whose guest waits for a spot', [own([Paid]), guest([], MeetParticipantStatus.Waitlist)], true],
  ['whose guest was declined', [own([Paid]), guest([], MeetParticipantStatus.Declined)], true],
  ['who is not in the meet', [], false],
])('a player %s', (_, participants, expected) => {
  const { states } = openApp();
  expect(owesNothing(new Meet(states, meet({ participants })), null)).toBe(expected);
});

test.each([
  ['enough for their guest', [Paid], [], []],
  ['refused', [Unpaid], [], [1, 2]],
  ['refused for both', [Unpaid], [Unpaid], [1, 2]],
  ['refused for the guest', [Paid], [Unpaid], [2]],
])("a player's receipt is %s", (_, ownTags, guestTags, expected) => {
  const { states } = openApp();
  const record = meet({ participants: [own(ownTags), guest(guestTags)] });
  const owed = owedByUser(new Meet(states, record), new PaymentTransaction(states, { created_at: 1 }));
  expect(owed.map(({ id }) => id)).toEqual(expected);
});
