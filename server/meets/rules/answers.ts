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

/**
 * Refuses an answer that arrives late, after a host or the player has changed it. Whoever has been let in since can still
 * leave. `seen` has the statuses before the answer; older apps leave it out.
 */
export function checkAnswer(
  entry: { readonly status: MeetParticipantStatus } | null | undefined,
  wanted: Status | undefined,
  input: Input,
): void {
  if (!Array.isArray(input.raw.seen)) return;
  const seen = input.raw.seen.map((status) => orNull(MeetParticipantStatus, status));
  const current = entry?.status ?? null;
  const isExpected =
    answerIn(wanted ?? null) === answerIn(current) ||
    seen.some(
      (before) => answerIn(before) === answerIn(current) && (before !== Approved || current === Approved),
    );
  if (!isExpected) throw conflict('changed_since');
}
