/*
 * Decides from a competition's state which result panes exist, whether it can be ended and whether
 * a user is asked for kudos. These are plain functions that change nothing.
 */
import { CompetitionStatus, CompetitionTeamStatus, isKudosTimeOver, KudoSourceType } from 'contract';
import { getCurrentTimestamp } from '~/common/time';
import type { Competition } from '~/stores/competitions';

export type ResultsPane = 'awards' | 'stats' | 'kudos' | 'media';

const { Started, Ended } = CompetitionStatus;
const { Pending, Withdrawn } = CompetitionTeamStatus;

/**
 * Awards come first and media last in every case. Stats need a sport that has some, and kudos an
 * ended competition.
 */
export function panesOf({ sport, status }: Competition): ResultsPane[] {
  const panes: ResultsPane[] = ['awards'];
  if (sport?.stats.length) panes.push('stats');
  if (status === Ended) panes.push('kudos');
  return [...panes, 'media'];
}

/**
 * The length check matters because `every` is true for an empty list, which would let a
 * competition without matches be ended.
 */
export const canEndCompetition = ({ status, isUserAdmin, matches }: Competition): boolean =>
  status === Started &&
  isUserAdmin &&
  matches.length > 0 &&
  matches.every((match) => match.isRemoved || match.isCompleted);

/** Members of the teams in the draw are asked for kudos until they give some, as long as they can give them. */
export function mayGiveKudos(competition: Competition, userId: number | null): boolean {
  const { kudos, statusHistory, userTeam } = competition;
  // Without an ended entry in the history the time limit below is not applied.
  const ended = statusHistory.find(({ status }) => status === Ended);
  if (!userTeam || userTeam.status === Pending || userTeam.status === Withdrawn) return false;
  if (ended && isKudosTimeOver(ended.createdAt, getCurrentTimestamp())) return false;
  // Only kudos whose source is a user are compared, since an equal id from another kind of source
  // means something else.
  return !kudos.some(({ sourceType, sourceId }) => sourceType === KudoSourceType.User && sourceId === userId);
}
