import { MeetFeeType, MeetParticipantStatus, MeetParticipantTag } from 'contract';
import type { Meet } from '~/stores/meets';

export type MeetTab = 'detail' | 'participants' | 'payment' | 'matches' | 'kudos' | 'chat';

export const TAB_TITLES: Record<MeetTab, string> = {
  detail: 'common:details',
  participants: 'MeetDetailOverlay:participants',
  payment: 'payment:payment',
  matches: 'matches:matches',
  kudos: 'common:kudos',
  chat: 'MeetDetailOverlay:chat',
};

/** Kudos open a little before the end: players begin to leave by then. */
const KUDOS_BEFORE_END = 15 * 60;

const { Approved, Hold, Requested, Waitlist } = MeetParticipantStatus;
const PAYING: readonly MeetParticipantStatus[] = [Approved, Waitlist, Requested, Hold];
const PAID_OTHERWISE: readonly MeetParticipantTag[] = [
  MeetParticipantTag.Membership,
  MeetParticipantTag.PunchCard,
];

/** The user owes or has paid a fee for this meet. */
export function hasPaymentTab({ feeType, userParticipant: own }: Meet): boolean {
  const costs = feeType === MeetFeeType.PerPax || feeType === MeetFeeType.TotalAutoSplit;
  if (!costs || !own || !PAYING.includes(own.status)) return false;
  return !own.tags.some((tag) => PAID_OTHERWISE.includes(tag));
}

export function tabsOf(meet: Meet): MeetTab[] {
  const has: Record<MeetTab, boolean> = {
    detail: true,
    participants: true,
    payment: hasPaymentTab(meet),
    matches: Boolean(meet.sport?.meet_match_formats.length),
    kudos: meet.states.app.isPast(meet.endDateTime - KUDOS_BEFORE_END),
    chat: true,
  };
  return (Object.keys(has) as MeetTab[]).filter((tab) => has[tab]);
}
