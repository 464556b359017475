import { openPlayer } from '~/components/players/openPlayer';
import stores from '~/stores';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { NavigationPushTypes } from '~/stores/navigation';
import type { MatchProps } from '../matches/card/sides';

export const post = (uri: string, data?: object) => void stores.services.navigation.post(uri, data);

/** Closes the match and everything else above the tab's screen. */
export function showCompetition({ id }: Competition, tab?: 'participants'): void {
  const uri = `/overlays/competitions/competition-detail/${id}${tab ? `/${tab}` : ''}`;
  void stores.services.navigation.post(uri, null, undefined, NavigationPushTypes.REPLACE_TO_ROOT);
}

/** Opens a team, or the player in single play. Undefined for an open side and for a reserved spot. */
export function teamOpener(competition: Competition, team: CompetitionTeam | undefined) {
  if (!team) return undefined;
  if (!competition.isSinglePlayer)
    return () => post(`/overlays/competitions/competition-team-detail/${competition.id}/${team.id}`);
  const userId = competition.getSinglePlayer(team.id)?.referenceId;
  return userId ? () => openPlayer(userId) : undefined;
}

export const showManageMatch = ({ competition, match }: MatchProps, section: 'court' | 'refs') =>
  post(`/overlays/matches/manage-match-actionsheet/${competition.id}/${match.id}/${section}`);
