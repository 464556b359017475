import { CompetitionParticipantType, CompetitionStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { StatusPill, Text } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { useLoader } from '../loading';
import { loadShared } from './loadShared';
import { matchesToGo, registrationLine, remainingText } from './status';

interface Props {
  competition: Competition;
  /** True when a status chip precedes the text and already shows the colour. */
  hasChip: boolean;
}

/** A competition's progress: the registration state, or the matches left to play. */
export const CompetitionContext = observer(({ competition, hasChip }: Props) => {
  const { participantType, status, userParticipant: own, userTeam: team } = competition;
  const isStarted = status === CompetitionStatus.Started;
  const isOfTeams = participantType === CompetitionParticipantType.Team;
  if (team && !own?.isAdmin && (isOfTeams || isStarted))
    return (
      <>
        <StatusPill outlined label={team.name ?? ''} color={Colors.ORANGE} />
        {isStarted && team.isInDraw && <MatchesToGo competition={competition} color={Colors.DARKGRAY} />}
      </>
    );
  if (status === CompetitionStatus.Open)
    return <Text type="note">{registrationLine(competition).text + entriesOf(competition)}</Text>;
  return isStarted && <MatchesToGo competition={competition} color={hasChip ? Colors.DARKGRAY : undefined} />;
});

const MatchesToGo = observer(({ competition, color }: { competition: Competition; color?: string }) => {
  const loader = useLoader(competition.id, {
    load: () => loadShared(competition.id),
    cached: () => (competition.hasMatches ? competition : undefined),
  });
  if (!loader.value) return null;
  return (
    <Text type="note" color={color ?? (matchesToGo(competition) ? Colors.BLUE : Colors.DARKGRAY)}>
      {remainingText(competition)}
    </Text>
  );
});

/** " · 12 teams" */
function entriesOf({ confirmedTeams, participantType }: Competition): string {
  const count = confirmedTeams.length;
  if (!count) return '';
  const isOfTeams = participantType === CompetitionParticipantType.Team;
  const [one, many] = isOfTeams
    ? ['common:team', 'competitions:teams']
    : ['common:player', 'competitions:players'];
  return ` · ${count} ${i18n.s(count === 1 ? one! : many!).toLowerCase()}`;
}
