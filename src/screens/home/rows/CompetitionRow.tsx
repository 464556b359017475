import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { openCompetition } from '~/components/competitions/openCompetition';
import { LeftColumn, type LeftColumnProps } from '~/components/meets/LeftColumn';
import { ScheduleRow } from '~/components/meets/ScheduleRow';
import { StandingLine } from '~/components/meets/StandingLine';
import { Text } from '~/components/ui';
import { competitionStanding } from './standings';

/** A competition that is over. */
export const CompetitionRow = observer((column: LeftColumnProps) => {
  const { competition } = column;
  if (!competition) return null;
  const { id, name, referenceGroup, sportId, userTeam } = competition;
  return (
    <ScheduleRow
      time={<LeftColumn {...column} />}
      club={referenceGroup}
      sportId={sportId}
      title={name}
      onPress={() => openCompetition(id)}
    >
      <StandingLine standing={competitionStanding(competition)}>
        <Text type="note" weight={600} numberOfLines={1} style={styles.team}>
          {userTeam?.name}
        </Text>
      </StandingLine>
    </ScheduleRow>
  );
});

const styles = StyleSheet.create({ team: { flexShrink: 1 } });
