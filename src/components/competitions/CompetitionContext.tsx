import { CompetitionParticipantType, CompetitionStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { StatusPill, Text } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { matchesToGo } from './status';

interface Props {
  competition: Competition;
  /** A chip stands before it, which has the colour already. */
  hasChip: boolean;
}

/** How far a competition has come: whether one can still sign up, or how much is left to play. */
export const CompetitionContext = observer(({ competition, hasChip }: Props) => {
  const { participantType, status, userParticipant: own, userTeam: team } = competition;
  const isStarted = status === CompetitionStatus.Started;
  const isOfTeams = participantType === CompetitionParticipantType.Team;
  if (team && !own?.isAdmin && (isOfTeams || isStarted))
    return (
      <>
        <StatusPill outlined label={team.name ?? ''} color={Colors.ORANGE} />
        {isStarted && <MatchesToGo competition={competition} color={Colors.DARKGRAY} />}
      </>
    );
  if (status === CompetitionStatus.Open)
    return <Text type="note">{registrationOf(competition) + entriesOf(competition)}</Text>;
  return isStarted && <MatchesToGo competition={competition} color={hasChip ? Colors.DARKGRAY : undefined} />;
});

const MatchesToGo = ({ competition, color }: { competition: Competition; color?: string }) => {
  const count = matchesToGo(competition);
  return (
    <Text type="note" color={color ?? (count ? Colors.BLUE : Colors.DARKGRAY)}>
      {count
        ? i18n.s('competitions:num_matches_remaining', { count })
        : i18n.s('competitions:all_matches_finalized')}
    </Text>
  );
};

function registrationOf({ lockRegistration, registrationStart, states }: Competition): string {
  const hours = Math.trunc((registrationStart - states.app.currentTimestamp) / 60) / 60;
  if (hours <= 0)
    return i18n.s(
      lockRegistration ? 'CompetitionDetailOverlay:registration_is_closed' : 'competitions:registration_open',
    );
  if (hours < 1) return i18n.s('CompetitionDetailOverlay:registration_is_opening_soon');
  if (hours < 48)
    return i18n.s('CompetitionDetailOverlay:registration_open_in_hours', { hours: Math.ceil(hours) });
  return i18n.s('CompetitionDetailOverlay:registration_open_in_days', { day: Math.ceil(hours / 24) });
}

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
