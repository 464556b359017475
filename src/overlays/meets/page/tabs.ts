import { KUDOS_BEFORE_END, MeetStatus, PAYING_STATUSES, paysFee } from 'contract';
import type { Meet } from '~/stores/meets';

export type MeetTab = 'detail' | 'participants' | 'payment' | 'matches' | 'kudos' | 'chat';

/** All five tabs of a meet with a fee fit the narrowest phone, or nobody would look for the chat. */
export const TAB_TITLES: Record<MeetTab, string> = {
  detail: 'common:details',
  participants: 'MeetDetailOverlay:participants.tab',
  payment: 'MeetDetailOverlay:payment.tab',
  matches: 'matches:matches',
  kudos: 'common:kudos',
  chat: 'MeetDetailOverlay:chat',
};

/** The user owes or has paid a fee for this meet. Nobody owes anything for a canceled one, but receipts stay visible. */
export const hasPaymentTab = ({
  feeType,
  paymentTransactions,
  status,
  userParticipant: own,
}: Meet): boolean =>
  own !== undefined &&
  PAYING_STATUSES.includes(own.status) &&
  paysFee(feeType, own.tags) &&
  (status !== MeetStatus.Cancelled || paymentTransactions.length > 0);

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
