import { MeetParticipantStatus, MeetParticipantTag } from 'contract';
import { compareNames } from '~/common/utilities';
import { isSettled } from '~/components/payments';
import type { MeetParticipant } from '~/stores/meets';

export type Grouping = 'by_status' | 'by_teams';

export const UNASSIGNED = 'unassigned';
export const CANT_GO = 'cant_go';

const { Paid, Refunded } = MeetParticipantTag;

/** The statuses of the list, with the key of their section. */
export const STATUS_KEYS: Partial<Record<MeetParticipantStatus, string>> = {
  [MeetParticipantStatus.Approved]: 'confirmed',
  [MeetParticipantStatus.Waitlist]: 'waitlisted',
  [MeetParticipantStatus.Requested]: 'requested',
  [MeetParticipantStatus.Hold]: 'hold',
  [MeetParticipantStatus.Declined]: CANT_GO,
};

interface Options {
  grouping: Grouping;
  receiptOnly: boolean;
  notPaid: boolean;
  hasReceipt(participantId: number): boolean;
}

/**
 * Participants in name order, by section key. Sections come in the order of their first participant. Those who can't go
 * come last: they owe nothing, but may have to get their money back.
 */
export function paymentSections(
  participants: readonly MeetParticipant[],
  { grouping, receiptOnly, notPaid, hasReceipt }: Options,
): Map<string, MeetParticipant[]> {
  const hasPaid = ({ id, tags }: MeetParticipant) =>
    tags.includes(Paid) || tags.includes(Refunded) || hasReceipt(id);
  const listed = participants
    .filter(({ status }) => STATUS_KEYS[status])
    .filter(({ id }) => !receiptOnly || hasReceipt(id))
    .filter((each) => (each.isDeclined ? !notPaid && hasPaid(each) : !notPaid || !isSettled(each)))
    .sort((a, b) => Number(a.isDeclined) - Number(b.isDeclined) || compareNames(a.name ?? '', b.name ?? ''));
  const sections = new Map<string, MeetParticipant[]>();
  for (const each of listed) {
    const isByStatus = grouping === 'by_status' || each.isDeclined;
    const key = isByStatus ? STATUS_KEYS[each.status]! : each.teamId || UNASSIGNED;
    if (!sections.has(key)) sections.set(key, []);
    sections.get(key)!.push(each);
  }
  return sections;
}
