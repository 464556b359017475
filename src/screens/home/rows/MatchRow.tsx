/*
 * Fits a match into the shared schedule row, with its competition supplying the club, the sport
 * and the note beside the pill. While an answer is wanted from the user, the row also carries the
 * answer buttons.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { isAnswerWanted } from '~/components/competitions/matchAvailability';
import { LeftColumn, type LeftColumnProps } from '~/components/meets/LeftColumn';
import { ScheduleRow } from '~/components/meets/ScheduleRow';
import { matchPill } from '~/components/status/matchPill';
import { PillLine } from '~/components/status/PillLine';
import { Text } from '~/components/ui';
import stores from '~/stores';
import { MatchAnswerButtons } from './MatchAnswerButtons';

/** A match of the user's team, or one that the user referees. */
export const MatchRow = observer((column: LeftColumnProps) => {
  const { match } = column;
  if (!match) return null;
  const { competitionId, id, name, reference: competition, team1, team2 } = match;
  // The detail screen's path needs both ids, the competition's first.
  const open = () =>
    void stores.services.navigation.post(`/overlays/matches/competition-match-detail/${competitionId}/${id}`);
  // A nameless match is titled by its teams: Lions and Tigers give "Lions x Tigers", and Lions
  // alone gives "Lions". The key on the buttons remounts them when the row gets another match, so
  // no sending state carries over.
  return (
    <ScheduleRow
      time={<LeftColumn {...column} />}
      club={competition?.referenceGroup}
      sportId={competition?.sportId}
      title={name || [team1?.name, team2?.name].filter(Boolean).join(' x ')}
      onPress={open}
      actions={isAnswerWanted(match) && <MatchAnswerButtons key={match.id} match={match} />}
    >
      <PillLine pill={matchPill(match)}>
        <Text type="note" weight={600} numberOfLines={1} style={styles.shrinks}>
          {competition?.name}
        </Text>
      </PillLine>
    </ScheduleRow>
  );
});

const styles = StyleSheet.create({ shrinks: { flexShrink: 1 } });
