import { CompetitionStatus, KudoSourceType } from 'contract';
import { getMoment } from '~/common/time';
import type { Competition } from '~/stores/competitions';

export type ResultsPane = 'awards' | 'stats' | 'kudos' | 'media';

const { Started, Ended } = CompetitionStatus;
const KUDOS_DAYS = 3;

export function panesOf({ sport, status }: Competition): ResultsPane[] {
  const panes: ResultsPane[] = ['awards'];
  if (sport?.stats.length) panes.push('stats');
  if (status === Ended) panes.push('kudos');
  return [...panes, 'media'];
}

export const canEndCompetition = ({ status, isUserAdmin, matches }: Competition): boolean =>
  status === Started &&
  isUserAdmin &&
  matches.length > 0 &&
  matches.every((match) => match.isRemoved || match.isCompleted);

/** Team members are asked for kudos until they give some, for three calendar days after the end. */
export function mayGiveKudos(competition: Competition, userId: number | null): boolean {
  const { community, kudos, statusHistory, userTeam } = competition;
  const ended = statusHistory.find(({ status }) => status === Ended);
  const since = getMoment(community?.timezone).subtract(KUDOS_DAYS, 'day').unix();
  if (!userTeam || (ended && ended.createdAt < since)) return false;
  return !kudos.some(({ sourceType, sourceId }) => sourceType === KudoSourceType.User && sourceId === userId);
}
