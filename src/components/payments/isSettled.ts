import { MeetParticipantTag, PAYING_STATUSES } from 'contract';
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

/** The player owes nothing anymore, for themselves or their guests. */
export function owesNothing({ participants }: Pick<Meet, 'participants'>, userId: number | null): boolean {
  const paidByThem = participants.filter(
    ({ referenceId, status }) => referenceId === userId && PAYING_STATUSES.includes(status),
  );
  return paidByThem.length > 0 && paidByThem.every(isSettled);
}
