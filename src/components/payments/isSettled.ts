import { MeetParticipantTag } from 'contract';
import type { MeetParticipant } from '~/stores/meets';

/** "Cash" and "digital" only say how somebody pays, not that they have. */
const SETTLED_TAGS: readonly MeetParticipantTag[] = [
  MeetParticipantTag.Paid,
  MeetParticipantTag.FeeWaived,
  MeetParticipantTag.Membership,
  MeetParticipantTag.PunchCard,
  MeetParticipantTag.Refunded,
];

/** The participant owes nothing anymore. */
export const isSettled = ({ tags }: Pick<MeetParticipant, 'tags'>): boolean =>
  tags.some((tag) => SETTLED_TAGS.includes(tag));
