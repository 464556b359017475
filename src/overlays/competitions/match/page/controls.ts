import {
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionStatus,
  CompetitionTeamStatus,
  isForfeited,
  isInBracket,
} from 'contract';
import { matchRoles, type SideNumber } from '~/components/competitions/matchRoles';
import { duprSubmissionOf } from '~/components/matches/duprSubmission';
import type { CompetitionMatch } from '~/stores/competitions';
import { followingMatches, playedAfter } from '~/stores/competitions/matches/followingMatches';
import { haveScores } from '../../matches/laterScores';
import { type MatchProps, sideOf } from '../../matches/card/sides';
import { hasBye, isUserMade } from '../../matches/extraMatches';
import { evaluate } from './evaluate';

export type FooterAction = 'start' | 'restore' | 'unfinalize' | 'seeLater' | 'finalize' | 'needsWinner';
export type MatchMenuEntry = 'share' | 'sets' | 'clearScores' | 'clearLineUps' | 'edit' | 'remove';
export type TeamMenuEntry = 'availability' | 'forfeit' | 'unforfeit';

const isFinal = ({ status }: CompetitionMatch) => status === CompetitionMatchStatus.Completed;
const isStarted = ({ competition }: MatchProps) => competition.status === CompetitionStatus.Started;

/** Reverting this result would empty a later match that is being played. */
export const hasLaterScores = ({ competition, match }: MatchProps) =>
  haveScores(followingMatches(competition, match));

/** The match to reopen before this one, if any. */
export const lastPlayedAfter = ({ competition, match }: MatchProps): CompetitionMatch | undefined =>
  playedAfter(competition, match).at(-1);

const isSettled = (props: MatchProps) => lastPlayedAfter(props) !== undefined;

/** A team has left the competition, which decides the match for as long as it stays out. */
const isTeamOut = (match: CompetitionMatch) => match.hasForfeit && !isForfeited(match.facts);

/** The side whose team has left the competition since this result, and would lose the match if it were reopened. */
export const sideGone = ({ match }: MatchProps): SideNumber | undefined =>
  isForfeited(match.facts)
    ? undefined
    : ([1, 2] as const).find((side) => sideOf(match, side).team?.status === CompetitionTeamStatus.Forfeit);

/** Somebody has to go on from a bracket match. */
const advances = ({ competition, match }: MatchProps) =>
  !isUserMade(match) && isInBracket(match, { draw_format: competition.drawFormat });

function hasResult({ competition, match }: MatchProps): boolean {
  if (!match.team1Id || !match.team2Id) return false;
  return evaluate(match.scores, competition.pointCalculationType);
}

export const canRestore = (props: MatchProps): boolean =>
  props.competition.isUserAdmin && !props.competition.isOver && !isSettled(props);

/** The footer's one action. `now` is in Unix seconds. */
export function footerAction(props: MatchProps, now: number): FooterAction | null {
  const { competition, match } = props;
  if (!competition.isUserAdmin) return null;
  if (competition.status === CompetitionStatus.Open && competition.registrationStart <= now) return 'start';
  if (match.isRemoved) return canRestore(props) ? 'restore' : null;
  if (!isStarted(props) || match.isCancelled) return null;
  if (isFinal(match)) {
    if (hasBye(match) || duprSubmissionOf(match)) return null;
    return isSettled(props) ? 'seeLater' : 'unfinalize';
  }
  if (!hasResult(props) || isTeamOut(match)) return null;
  return advances(props) && match.outcome.winner === 0 ? 'needsWinner' : 'finalize';
}

const offered = <Entry extends string>(entries: Record<Entry, boolean>) =>
  (Object.keys(entries) as Entry[]).filter((entry) => entries[entry]);

export function matchMenuEntries(props: MatchProps): MatchMenuEntry[] {
  const { competition, match } = props;
  const { isOrganizer } = matchRoles(competition, match);
  const mayClear = isOrganizer && !match.isRemoved;
  const mayChange = competition.isUserAdmin && !match.isRemoved && !competition.isOver;
  return offered<MatchMenuEntry>({
    share: true,
    sets: isOrganizer,
    clearScores: mayClear && isStarted(props) && !isFinal(match) && !match.isCancelled && match.isInProgress,
    clearLineUps: mayClear && match.scores.some((set) => set.participants.length > 0),
    edit: mayChange && isUserMade(match) && !isFinal(match),
    // Without its match, both sides would be out.
    remove: mayChange && !advances(props) && !isSettled(props),
  });
}

/** Empty when the side has no menu. */
export function teamMenuEntries(props: MatchProps, side: SideNumber): TeamMenuEntry[] {
  const { competition, match } = props;
  const { team } = sideOf(match, side);
  if (!team || !competition.isUserAdmin || competition.isOver || match.isRemoved || isFinal(match)) return [];
  const player = competition.getSinglePlayer(team.id);
  const hasForfeited =
    (side === 1 ? match.team1Status : match.team2Status) === CompetitionMatchTeamStatus.Forfeit;
  // Its winner plays on, and can't lose it afterwards, too.
  const isWalkover = match.hasForfeit && !match.forfeits[side - 1] && (isTeamOut(match) || isSettled(props));
  return offered<TeamMenuEntry>({
    availability: player !== undefined && player !== competition.userParticipant && !match.isCompleted,
    forfeit: isStarted(props) && !hasForfeited && !isWalkover,
    unforfeit: isStarted(props) && hasForfeited && !isSettled(props),
  });
}

/** The brackets of pool play take no scores before the pools are finished. */
export const canUpdateScore = ({ match }: MatchProps): boolean => !match.awaitsPools;
