/*
 * Works out the text that says how many matches a team will play, as a number or a range, from the
 * draw format and the number of teams.
 */
import { type Competition, CompetitionDrawFormat } from '~/stores/competitions';

/**
 * Rounds of a knockout, rounded up: 9 teams need 4. The lower bound of 1 turns 0 teams into 0
 * rounds instead of -Infinity.
 */
const roundsFor = (teams: number) => Math.ceil(Math.log2(Math.max(1, teams)));

/** 0 without matches. */
export const maxRounds = ({ matches }: Competition) => Math.max(0, ...matches.map(({ round }) => round ?? 0));

/** An estimate: for a full field while registration is open, afterwards for the confirmed teams. */
export function matchesPerTeam(competition: Competition): string {
  const { value, typeValue = 1 } = competition.drawFormatData;
  const isRegistering = competition.isBeforeStart && !competition.lockRegistration;
  const teams = isRegistering ? (competition.participantMaxCount ?? 0) : competition.confirmedTeams.length;
  const inPoolOf = (size: number) => Math.max(0, size - 1) * typeValue;
  switch (value) {
    case CompetitionDrawFormat.RoundRobin:
      return String(inPoolOf(teams));
    case CompetitionDrawFormat.Elimination: {
      // The 0 that maxRounds gives without matches is falsy and falls through to the estimate.
      const rounds = (!isRegistering && maxRounds(competition)) || roundsFor(teams);
      return rounds > 1 ? `1–${rounds}` : String(rounds);
    }
    case CompetitionDrawFormat.PoolPlay: {
      const pools = competition.numGroups || 1;
      const least = inPoolOf(Math.floor(teams / pools));
      return `${least}–${least + roundsFor(pools * (competition.numContinue ?? 0))}`;
    }
    default:
      return '';
  }
}
