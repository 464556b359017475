import { MeetParticipantTag } from 'contract';
import { isGuest } from '~/components/participants';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { PaymentTransaction } from '~/stores/payments';

/** "Cash" and "digital" only say how somebody pays, not that they have. */
const SETTLED_TAGS: readonly MeetParticipantTag[] = [
  MeetParticipantTag.Paid,
  MeetParticipantTag.FeeWaived,
  MeetParticipantTag.Membership,
  MeetParticipantTag.PunchCard,
  MeetParticipantTag.Refunded,
];

/** Nothing is owed for this participant anymore. */
export const isSettled = ({ tags }: Pick<MeetParticipant, 'tags'>): boolean =>
  tags.some((tag) => SETTLED_TAGS.includes(tag));

const isUnpaid = ({ tags }: MeetParticipant) => tags.includes(MeetParticipantTag.Unpaid);

/**
 * A player's receipt is also for the guests who had a spot by then. With "unpaid", hosts refuse it, or only for a guest. A
 * new receipt takes that back.
 */
export const covers = (
  receipt: PaymentTransaction,
  payer: MeetParticipant,
  entry: MeetParticipant,
): boolean =>
  !isUnpaid(payer) && !isUnpaid(entry) && (!isGuest(entry) || entry.lastStatusUpdatedAt <= receipt.createdAt);

/** For whom the user still has to pay: themselves and their guests who have a spot, but none whom `receipt` is for. */
export const owedByUser = (
  { participants, userParticipant: own }: Meet,
  receipt: PaymentTransaction | null,
): MeetParticipant[] =>
  participants.filter(
    (entry) =>
      own &&
      entry.referenceId === own.referenceId &&
      entry.isConfirm &&
      !isSettled(entry) &&
      !(receipt && covers(receipt, own, entry)),
  );

/** The user owes nothing anymore, for themselves or their guests. */
export const owesNothing = (meet: Meet, receipt: PaymentTransaction | null): boolean =>
  meet.userParticipant !== undefined && isSettled(meet.userParticipant) && !owedByUser(meet, receipt).length;
