import { MeetParticipantTag } from 'contract';
import type { Meet, MeetParticipant } from '~/stores/meets';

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

/** For whom the user still owes the fee: themselves and their guests, once they have a spot. */
export const owedByUser = ({ participants, userParticipant: own }: Meet): MeetParticipant[] =>
  participants.filter(
    (entry) => own && entry.referenceId === own.referenceId && entry.isConfirm && !isSettled(entry),
  );

/** The user owes nothing anymore, for themselves or their guests. `owed` are those whom no receipt is for. */
export const owesNothing = (meet: Meet, owed: readonly MeetParticipant[] = owedByUser(meet)): boolean =>
  meet.userParticipant !== undefined && isSettled(meet.userParticipant) && !owed.length;
