import { MeetParticipantStatus, MeetStatus, MeetType } from 'contract';
import { Colors } from '~/common/colors';
import type { StoresStates } from '../StoresStates';
import type { MeetParticipant } from './participants/MeetParticipant';

/** The signed-in user's status in a meet. */
export const MeetUserStatus = {
  Ended: 'ended',
  Cancelled: 'cancelled',
  Listing: 'listing',
  Hosting: 'hosting',
  Coaching: 'coaching',
  Referee: 'referee',
  Hold: 'hold',
  Maybe: 'maybe',
  Confirmed: 'confirmed',
  Waitlisted: 'waitlisted',
  Requested: 'requested',
  Invited: 'invited',
  CantGo: 'cant_go',
  GroupRSVP: 'group_rsvp',
  Guest: 'guest',
} as const;
export type MeetUserStatus = (typeof MeetUserStatus)[keyof typeof MeetUserStatus];

const byAnswer: Partial<Record<MeetParticipantStatus, MeetUserStatus>> = {
  [MeetParticipantStatus.Hold]: MeetUserStatus.Hold,
  [MeetParticipantStatus.Maybe]: MeetUserStatus.Maybe,
  [MeetParticipantStatus.Approved]: MeetUserStatus.Confirmed,
  [MeetParticipantStatus.Waitlist]: MeetUserStatus.Waitlisted,
  [MeetParticipantStatus.Requested]: MeetUserStatus.Requested,
  [MeetParticipantStatus.Invited]: MeetUserStatus.Invited,
  [MeetParticipantStatus.Declined]: MeetUserStatus.CantGo,
};

/** The fields shared by a meet and its summary. */
interface StatusSource {
  states: StoresStates;
  endDateTime: number;
  status: MeetStatus;
  type: MeetType;
  userParticipant: MeetParticipant | null | undefined;
  /** The user is a member of a club that the meet belongs to. */
  isInClub: boolean;
}

export function userStatusOf(meet: StatusSource): MeetUserStatus {
  const { userParticipant: own } = meet;
  if (meet.states.app.isPast(meet.endDateTime)) return MeetUserStatus.Ended;
  if (meet.status === MeetStatus.Cancelled) return MeetUserStatus.Cancelled;
  if (meet.type === MeetType.Listing && !own?.isHost) return MeetUserStatus.Listing;
  if (own?.isHost) return MeetUserStatus.Hosting;
  if (own?.isCoach) return MeetUserStatus.Coaching;
  if (own?.isReferee) return MeetUserStatus.Referee;
  const answer = own && byAnswer[own.status];
  return answer ?? (meet.isInClub ? MeetUserStatus.GroupRSVP : MeetUserStatus.Guest);
}

export function userColorOf(meet: StatusSource): string {
  const { userParticipant: own } = meet;
  if (meet.status === MeetStatus.Cancelled) return '#F5D7CE';
  if (!own) return meet.isInClub ? Colors.YELLOW : Colors.LIGHTGRAY;
  if (own.isHost || own.isCoach || own.isConfirm) return Colors.GREEN;
  const { Declined, Spectator } = MeetParticipantStatus;
  return own.status === Declined || own.status === Spectator ? Colors.LIGHTGRAY : Colors.YELLOW;
}
