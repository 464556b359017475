/*
 * Fits a competition into the shared schedule row, with the user's team beside its status pill.
 * The column props it receives go on to `LeftColumn` with `time` replaced by the competition's
 * end, so the caller's formats still apply.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { openCompetition } from '~/components/competitions/openCompetition';
import { LeftColumn, type LeftColumnProps } from '~/components/meets/LeftColumn';
import { ScheduleRow } from '~/components/meets/ScheduleRow';
import { competitionPill } from '~/components/status/competitionPill';
import { PillLine } from '~/components/status/PillLine';
import { Text } from '~/components/ui';

/** A competition that is over. It stands under the day on which it ended. */
export const CompetitionRow = observer((column: LeftColumnProps) => {
  const { competition } = column;
  // The competition is optional in the shared column props, and without one the row draws nothing.
  if (!competition) return null;
  const { id, name, referenceGroup, sportId, userTeam } = competition;
  return (
    <ScheduleRow
      time={<LeftColumn {...column} time={competition.endDateTime} />}
      club={referenceGroup}
      sportId={sportId}
      title={name}
      onPress={() => openCompetition(id)}
    >
      <PillLine pill={competitionPill(competition)}>
        <Text type="note" weight={600} numberOfLines={1} style={styles.team}>
          {userTeam?.name}
        </Text>
      </PillLine>
    </ScheduleRow>
  );
});

/**
 * Lets a long team name give way, so that it is cut to its one line.
 */
const styles = StyleSheet.create({ team: { flexShrink: 1 } });
