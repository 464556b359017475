import { MeetParticipantStatus } from '../../../contract/index.ts';
import { conflict } from '../../core/http/errors.ts';
import { type Input, orNull } from '../../core/http/input.ts';
import { wantsSpot } from './spots.ts';

const { Approved, Invited, Spectator } = MeetParticipantStatus;
type Status = MeetParticipantStatus | null;

/** Whether the player wants to come. Invitations and roles are no answer, and a place in the line is the same as a spot. */
function answerIn(status: Status): Status {
  if (status === null || status === Invited || status === Spectator) return null;
  return wantsSpot(status) ? Approved : status;
}

/** A host or the waitlist may have let the player in since, who can still leave. Losing the spot is another matter. */
const isSameAnswer = (before: Status, current: Status) =>
  answerIn(before) === answerIn(current) && (before !== Approved || current === Approved);

/**
 * Refuses a change of a participant's status that arrives late, after somebody else has changed it. `seen` has the
 * statuses before the change; older apps leave it out.
 */
export function checkSeenStatus(
  entry: { readonly status: MeetParticipantStatus } | null | undefined,
  wanted: Status | undefined,
  input: Input,
  isOwnAnswer: boolean,
): void {
  if (!Array.isArray(input.raw.seen)) return;
  const seen = input.raw.seen.map((status) => orNull(MeetParticipantStatus, status));
  const current = entry?.status ?? null;
  const isExpected = isOwnAnswer
    ? answerIn(wanted ?? null) === answerIn(current) || seen.some((before) => isSameAnswer(before, current))
    : [...seen, wanted].includes(current);
  if (!isExpected) throw conflict('changed_since');
}

/** Whether the last answer of this user withdrew the one before, perhaps without arriving. */
export const mayHaveWithdrawn = ({ raw }: Input): boolean =>
  Array.isArray(raw.seen) && raw.seen.includes(null);
