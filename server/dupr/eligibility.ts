/*
 * Checks a match's sides, scores and linked accounts, and collects the problems it finds with the
 * participants affected instead of stopping at the first.
 */
import {
  DUPRMatchEligibilityErrorCode as Code,
  type Id,
  type MatchEligibilityRecord,
} from '../../contract/index.ts';
import type { RatedMatch } from './matches.ts';

type Problem = MatchEligibilityRecord['errors'][number];

/** A match is eligible if it is singles or doubles, has scores, and all players have linked accounts. */
export function eligibility(
  { id: match_id, sides, hasScores }: Pick<RatedMatch, 'id' | 'sides' | 'hasScores'>,
  isLinked: (userId: Id) => boolean,
): MatchEligibilityRecord {
  const [one, other] = sides;
  const players = [...one, ...other];
  const errors: Problem[] = [];
  const blame = (code: Code, affected: typeof players) =>
    errors.push({ code, affected_participant_ids: affected.map(({ participant_id }) => participant_id) });
  // A player without a user id can't have a linked account, so the null test keeps these out of
  // `unlinked`: nobody is reported in both lists.
  const strangers = players.filter(({ user_id }) => user_id == null);
  const unlinked = players.filter(({ user_id }) => user_id != null && !isLinked(user_id));

  if (!hasScores) blame(Code.NoScores, []);
  // Sides of 2 and 1 give only UnevenTeams. Sides of 3 and 3, or two empty ones, give
  // NotSinglesNorDoubles.
  if (one.length !== other.length) blame(Code.UnevenTeams, players);
  else if (one.length !== 1 && one.length !== 2) blame(Code.NotSinglesNorDoubles, players);
  if (strangers.length) blame(Code.NoAccount, strangers);
  if (unlinked.length) blame(Code.NotConnected, unlinked);
  return { match_id, is_eligible: !errors.length, errors };
}
