/*
 * Works out who in a meet can be given kudos and how many days remain for it. Participants are
 * filtered first, and kudosFor then chooses the dimensions by whether the person played or hosted.
 */
import { KUDOS_TIME, kudosFor, MeetParticipantType, wasAbsent } from 'contract';
import { getCurrentTimestamp } from '~/common/time';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { Candidate } from './KudosDraft';

export interface MeetCandidate extends Candidate {
  participant: MeetParticipant;
}

const tookPart = (entry: MeetParticipant) =>
  entry.referenceType !== MeetParticipantType.PlusOne && entry.isIn && !wasAbsent(entry.tags);

/** Who may be given kudos, each user once, in the meet's order. */
export function meetCandidates(
  { participants, sport }: Meet,
  excluded: ReadonlySet<number | null>,
): MeetCandidate[] {
  const candidates = new Map<number, MeetCandidate>();
  for (const participant of participants) {
    const userId = participant.referenceId;
    // An entry that fails here does not use up the user's place, so a later entry of the same user
    // can still be taken.
    if (!userId || excluded.has(userId) || candidates.has(userId) || !tookPart(participant)) continue;
    const { isConfirm: isPlayer, isHost } = participant;
    const dimensions = kudosFor(sport?.kudo_dimensions ?? [], { isPlayer, isHost });
    candidates.set(userId, { userId, dimensions, participant });
  }
  return [...candidates.values()];
}

/** The days left to give kudos, rounded up. All of them before the end. */
export function daysLeft({ duration, startDateTime }: Meet): number {
  const passed = Math.max(0, getCurrentTimestamp() - startDateTime - duration);
  // With 47 hours left, 47 / 24 is 1.96 and gives 2. The outer limit keeps the result at 0 once
  // the period is over.
  return Math.max(0, Math.ceil((KUDOS_TIME - passed) / 86_400));
}
