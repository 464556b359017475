import { MeetFeeType, MeetParticipantStatus, MeetParticipantTag } from '../meets.ts';

const { Approved, Hold, Requested, Waitlist } = MeetParticipantStatus;
const { Membership, PunchCard } = MeetParticipantTag;

/** Whoever is in a meet, waits for a spot or asks for one may pay its fee. */
export const PAYING_STATUSES: readonly MeetParticipantStatus[] = [Approved, Hold, Requested, Waitlist];

export const hasFee = (type: MeetFeeType | null): boolean =>
  type === MeetFeeType.PerPax || type === MeetFeeType.TotalAutoSplit;

/** Whether such a participant pays the fee of the meet, and not by a membership or punch card. */
export const paysFee = (type: MeetFeeType | null, tags: readonly MeetParticipantTag[]): boolean =>
  hasFee(type) && !tags.some((tag) => tag === Membership || tag === PunchCard);
