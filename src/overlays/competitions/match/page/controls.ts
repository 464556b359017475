import {
  CompetitionMatchStatus,
  CompetitionMatchTeamStatus,
  CompetitionStage,
  CompetitionStatus,
} from 'contract';
import { matchRoles, type SideNumber } from '~/components/competitions/matchRoles';
import { duprSubmissionOf } from '~/components/matches/duprSubmission';
import { CompetitionDrawFormat, type CompetitionMatch } from '~/stores/competitions';
import { followingMatches } from '~/stores/competitions/matches/followingMatches';
import { hasScore, leadOf, type MatchProps, sideOf } from '../../matches/card/sides';
import { hasBye, isUserMade } from '../../matches/extraMatches';
import { evaluate } from './evaluate';

export type FooterAction = 'start' | 'restore' | 'unfinalize' | 'finalize';
export type MatchMenuEntry = 'share' | 'sets' | 'clearScores' | 'clearLineUps' | 'edit' | 'remove';
export type TeamMenuEntry = 'availability' | 'forfeit' | 'unforfeit';

const isFinal = ({ status }: CompetitionMatch) => status === CompetitionMatchStatus.Completed;
const isStarted = ({ competition }: MatchProps) => competition.status === CompetitionStatus.Started;

const isPoolMatch = ({ competition, match }: MatchProps) =>
  competition.drawFormatData.value === CompetitionDrawFormat.PoolPlay &&
  match.stage === CompetitionStage.Regular;

const isBracketMatch = ({ competition, match }: MatchProps) =>
  !isUserMade(match) &&
  (match.stage !== CompetitionStage.Regular ||
    competition.drawFormatData.value === CompetitionDrawFormat.Elimination);

/** The matches whose teams follow from this result. Pool results seed both brackets. */
function dependentMatches(props: MatchProps): CompetitionMatch[] {
  const { competition, match } = props;
  return isPoolMatch(props)
    ? competition.matches.filter((other) => other.stage !== CompetitionStage.Regular && !isUserMade(other))
    : followingMatches(competition, match);
}

/** Reverting this result would empty a later match that is being played. */
export const hasLaterScores = (props: MatchProps) =>
  dependentMatches(props).some(({ scores }) => scores.some(hasScore));

/** A later match that depends on this result was played, so the server refuses to revert, remove or restore it. */
const isSettled = (props: MatchProps) =>
  dependentMatches(props).some((later) => isFinal(later) && later.team1Id && later.team2Id);

function hasResult(props: MatchProps): boolean {
  const { competition, match } = props;
  if (!match.team1Id || !match.team2Id) return false;
  // Somebody has to advance from a bracket match.
  if (isBracketMatch(props) && leadOf(props, 1) === 0) return false;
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
  if (isFinal(match))
    return hasBye(match) || isSettled(props) || duprSubmissionOf(match) ? null : 'unfinalize';
  return hasResult(props) ? 'finalize' : null;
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
    remove: mayChange && (isUserMade(match) || match.stage === CompetitionStage.Regular) && !isSettled(props),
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
  return offered<TeamMenuEntry>({
    availability: player !== undefined && player !== competition.userParticipant && !match.isCompleted,
    forfeit: isStarted(props) && !hasForfeited,
    unforfeit: isStarted(props) && hasForfeited && !isSettled(props),
  });
}

/** The brackets of pool play take no scores before the pools are finished. */
export function canUpdateScore(props: MatchProps): boolean {
  const { competition, match } = props;
  const isPoolPlay = competition.drawFormatData.value === CompetitionDrawFormat.PoolPlay;
  return !isPoolPlay || isPoolMatch(props) || isUserMade(match) || !competition.hasUnfinishedPoolMatches;
}
