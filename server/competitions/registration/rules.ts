import {
  CompetitionParticipantRole as Role,
  CompetitionParticipantStatus as Status,
} from '../../../contract/index.ts';
import type { Participant } from '../stored.ts';

const { Approved, Invited, Requested } = Status;

interface Outcome {
  /** `Requested` waits for an admin. */
  status: Status;
  /** Registration has to accept them. */
  isEntry: boolean;
}
const ENTERS: Outcome = { status: Approved, isEntry: true };
const ASKS_TO_ENTER: Outcome = { status: Requested, isEntry: true };
const STAYS: Outcome = { status: Approved, isEntry: false };
const ASKS_TO_STAY: Outcome = { status: Requested, isEntry: false };

/** What becomes of somebody, by what they were, who wants to play (also as a free agent) or to watch. */
const OUTCOMES = {
  outsider: { play: ENTERS, watch: ASKS_TO_ENTER },
  invited: { play: ENTERS, watch: ENTERS },
  spectator: { play: ENTERS, watch: STAYS },
  player: { play: STAYS, watch: ASKS_TO_STAY },
  referee: { play: STAYS, watch: STAYS },
};

type Own = Pick<Participant, 'role' | 'status' | 'is_referee'>;

function standingOf(own: Own | null): keyof typeof OUTCOMES {
  if (own?.status === Invited) return 'invited';
  if (own?.status !== Approved) return 'outsider';
  if (own.role === Role.Spectator) return 'spectator';
  return own.is_referee ? 'referee' : 'player';
}

/** For a user's own answer, unless they decline. `mayWatch` lets spectators in without approval. */
export function outcomeOf(
  own: Own | null,
  wanted: { role: Role; status: Status },
  mayWatch: boolean,
): Outcome {
  const outcome = OUTCOMES[standingOf(own)][wanted.role === Role.Spectator ? 'watch' : 'play'];
  const isOnlyAsking = own?.status !== Approved && wanted.status !== Approved;
  if (isOnlyAsking) return { ...outcome, status: Requested };
  return mayWatch ? { ...outcome, status: Approved } : outcome;
}
