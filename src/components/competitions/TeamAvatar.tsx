import { observer } from 'mobx-react-lite';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { CompetitionParticipantAvatar } from './CompetitionParticipantAvatar';
import { TeamPicture } from './TeamPicture';

interface Props {
  competition: Competition;
  team: CompetitionTeam | undefined;
  size?: number;
}

/** A team's round picture, or bibs without one. In a single-player competition, the player. */
export const TeamAvatar = observer(({ competition, team, size = 36 }: Props) => {
  const player = competition.getSinglePlayer(team?.id);
  if (player) return <CompetitionParticipantAvatar participant={player} size={size} />;
  return <TeamPicture team={team} size={size} isRound />;
});
