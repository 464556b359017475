import { CompetitionMatchStatus } from 'contract';
import i18n from '~/common/i18n';
import type { Meet, MeetMatch, MeetMatchScore, MeetParticipant } from '~/stores/meets';
import { groupByTeam, memberIdsOf, playsIn, sidesOf, teamIdOf } from '../sides';

const NO_ROUND = -1;

export const roundKeyOf = ({ round }: MeetMatch): number => round || NO_ROUND;

export const roundName = (round: number): string =>
  round === NO_ROUND ? i18n.s('matches:no_round') : i18n.s('matches:round_with_num', { num: round });

const courtOrder = ({ sublocationIdx }: MeetMatch) => sublocationIdx ?? Number.MAX_SAFE_INTEGER;

/** Matches without a round come first; within a round, those without a court come last. */
export const groupByRound = (all: readonly MeetMatch[]) =>
  [...Map.groupBy(all, roundKeyOf)]
    .toSorted(([a], [b]) => a - b)
    .map(([round, matches]) => ({
      round,
      matches: matches.toSorted((a, b) => courtOrder(a) - courtOrder(b)),
    }));

export const isScored = ({ team1Score, team2Score }: MeetMatchScore) =>
  team1Score !== null || team2Score !== null;

/** A match can be over before all of its sets are played. */
export const isPending = ({ scores, status }: MeetMatch): boolean =>
  !scores.every(isScored) && !(status === CompetitionMatchStatus.Completed && scores.some(isScored));

export const scoreText = (match: MeetMatch): string =>
  isPending(match)
    ? '- -'
    : match.scores
        .filter(isScored)
        .map((set) => `${set.team1Score ?? 0}-${set.team2Score ?? 0}`)
        .join(', ');

/** The teams and players who sit out a round. A team can play against hand-picked players. */
export function byesOf({ approvedParticipants }: Meet, matches: readonly MeetMatch[]) {
  const sides = matches.flatMap(sidesOf);
  const sitsOut = (each: MeetParticipant) => !matches.some((match) => playsIn(match, each));
  const teams = groupByTeam(approvedParticipants).filter(({ participants }) => participants.every(sitsOut));
  return {
    teams: sides.some(teamIdOf) ? teams.map(({ teamId }) => teamId) : [],
    players: sides.some((side) => memberIdsOf(side).length) ? approvedParticipants.filter(sitsOut) : [],
  };
}
