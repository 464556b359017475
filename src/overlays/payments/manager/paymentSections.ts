import { MeetParticipantStatus, MeetParticipantTag } from 'contract';
import type { MeetParticipant } from '~/stores/meets';

export type Grouping = 'by_status' | 'by_teams';

export const UNASSIGNED = 'unassigned';

/** The statuses that owe the fee, with the key of their section. */
export const STATUS_KEYS: Partial<Record<MeetParticipantStatus, string>> = {
  [MeetParticipantStatus.Approved]: 'confirmed',
  [MeetParticipantStatus.Waitlist]: 'waitlisted',
  [MeetParticipantStatus.Requested]: 'requested',
  [MeetParticipantStatus.Hold]: 'hold',
};

/** "Cash" and "digital" only say how somebody pays, not that they have. */
const PAID_TAGS: readonly MeetParticipantTag[] = [
  MeetParticipantTag.Paid,
  MeetParticipantTag.FeeWaived,
  MeetParticipantTag.Membership,
  MeetParticipantTag.PunchCard,
  MeetParticipantTag.Refunded,
];

interface Options {
  grouping: Grouping;
  receiptOnly: boolean;
  notPaid: boolean;
  hasReceipt(participantId: number): boolean;
}

/** Participants in name order, by section key. Sections come in the order of their first participant. */
export function paymentSections(
  participants: readonly MeetParticipant[],
  { grouping, receiptOnly, notPaid, hasReceipt }: Options,
): Map<string, MeetParticipant[]> {
  const listed = participants
    .filter(({ status }) => STATUS_KEYS[status])
    .filter(({ id }) => !receiptOnly || hasReceipt(id))
    .filter((each) => !notPaid || !each.tags.some((tag) => PAID_TAGS.includes(tag)))
    .sort((a, b) => (a.name ?? '').localeCompare(b.name ?? ''));
  const sections = new Map<string, MeetParticipant[]>();
  for (const each of listed) {
    const key = grouping === 'by_status' ? STATUS_KEYS[each.status]! : each.teamId || UNASSIGNED;
    if (!sections.has(key)) sections.set(key, []);
    sections.get(key)!.push(each);
  }
  return sections;
}
