import { MeetParticipantStatus } from 'contract';
import { compareNames } from '~/common/utilities';
import { isSettled } from '~/components/payments';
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
    .filter((each) => !notPaid || !isSettled(each))
    .sort((a, b) => compareNames(a.name ?? '', b.name ?? ''));
  const sections = new Map<string, MeetParticipant[]>();
  for (const each of listed) {
    const key = grouping === 'by_status' ? STATUS_KEYS[each.status]! : each.teamId || UNASSIGNED;
    if (!sections.has(key)) sections.set(key, []);
    sections.get(key)!.push(each);
  }
  return sections;
}
