import { MeetFeeType, MeetParticipantStatus, MeetParticipantTag } from '../meets.ts';

const { Approved, Hold, Requested, Waitlist } = MeetParticipantStatus;
const { FeeWaived, Membership, PunchCard } = MeetParticipantTag;

/** Whoever is in a meet, waits for a spot or asks for one may pay its fee. */
export const PAYING_STATUSES: readonly MeetParticipantStatus[] = [Approved, Hold, Requested, Waitlist];

export const hasFee = (type: MeetFeeType | null): boolean =>
  type === MeetFeeType.PerPax || type === MeetFeeType.TotalAutoSplit;

/** Whether such a participant pays the fee of the meet, and not by a membership or punch card. */
export const paysFee = (type: MeetFeeType | null, tags: readonly MeetParticipantTag[]): boolean =>
  hasFee(type) && !tags.some((tag) => tag === Membership || tag === PunchCard);

const PAYS_NOTHING: readonly MeetParticipantTag[] = [FeeWaived, Membership, PunchCard];

interface Sharer {
  readonly status: MeetParticipantStatus;
  readonly tags: readonly MeetParticipantTag[];
}

/** How many people share a split fee. Whoever turns out to be absent still does, or the others would owe more afterwards. */
export const countFeeSharers = (participants: readonly Sharer[]): number =>
  participants.filter(
    ({ status, tags }) => status === Approved && !tags.some((tag) => PAYS_NOTHING.includes(tag)),
  ).length;
