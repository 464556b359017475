import { CompetitionMatchParticipantStatus as Status } from 'contract';
import { Colors } from '~/common/colors';
import { isUpcoming } from '~/components/competitions/matchAvailability';
import { TONES } from '~/components/players/StatusText';
import type { CompetitionMatch } from '~/stores/competitions';
import { hasScore, type MatchProps } from '../../matches/card/sides';

/** `short` answers the question "Can you make this match?". */
export const ANSWERS = [
  {
    status: Status.Unavailable,
    text: 'common:cant_go',
    short: 'common:no',
    icon: 'ico-cancel',
    color: TONES.red,
    fill: Colors.PALERED,
  },
  {
    status: Status.Maybe,
    text: 'common:maybe',
    short: 'common:maybe',
    icon: 'ico-question-mark',
    color: TONES.orange,
    fill: Colors.YELLOW,
  },
  {
    status: Status.Available,
    text: 'matches:can_go',
    short: 'common:yes',
    icon: 'ico-checkmark',
    color: TONES.green,
    fill: Colors.GREEN,
  },
] as const;

/** Until the match begins, by the clock or by a first score. Scores do not stop an admin. */
export const acceptsAnswers = ({ competition, match }: MatchProps) =>
  isUpcoming(match) && (competition.isUserAdmin || !match.scores.some(hasScore));

/** The user plays in the match or has an entry for it, as referees do. */
export function isAskedForAvailability(props: MatchProps): boolean {
  const { competition, match } = props;
  const teamId = competition.userTeam?.id;
  const isPlaying = teamId !== undefined && (teamId === match.team1Id || teamId === match.team2Id);
  return acceptsAnswers(props) && (isPlaying || match.userParticipant !== undefined);
}

/** Whether an admin may still set somebody else's availability. */
export const canSetAvailability = (match: CompetitionMatch) => !match.isCompleted && !match.isRemoved;
