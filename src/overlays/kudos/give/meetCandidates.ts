import { kudosFor, MeetParticipantTag, MeetParticipantType } from 'contract';
import { getMoment } from '~/common/time';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { Candidate } from './KudosDraft';

export interface MeetCandidate extends Candidate {
  participant: MeetParticipant;
}

const { Dropper, Excused, NoShow } = MeetParticipantTag;
const ABSENT: readonly MeetParticipantTag[] = [Dropper, Excused, NoShow];

const tookPart = (entry: MeetParticipant) =>
  entry.referenceType !== MeetParticipantType.PlusOne &&
  (entry.isConfirm || entry.isHost || entry.isCoach || entry.isReferee) &&
  !entry.tags.some((tag) => ABSENT.includes(tag));

/** Who may be given kudos, each user once, in the meet's order. */
export function meetCandidates(
  { participants, sport }: Meet,
  excluded: ReadonlySet<number | null>,
): MeetCandidate[] {
  const candidates = new Map<number, MeetCandidate>();
  for (const participant of participants) {
    const userId = participant.referenceId;
    if (!userId || excluded.has(userId) || candidates.has(userId) || !tookPart(participant)) continue;
    const { isConfirm: isPlayer, isHost } = participant;
    const dimensions = kudosFor(sport?.kudo_dimensions ?? [], { isPlayer, isHost });
    candidates.set(userId, { userId, dimensions, participant });
  }
  return [...candidates.values()];
}

/** Calendar days left to give kudos, from 0 to 3. */
export function daysLeft({ community, duration, startDateTime }: Meet): number {
  const isWithin = (days: number) =>
    getMoment(community?.timezone).subtract(days, 'day').unix() < startDateTime + duration;
  return [1, 2, 3].filter(isWithin).length;
}
