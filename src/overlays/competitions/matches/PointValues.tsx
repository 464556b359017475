import { CompetitionPointCalculationType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n, { sportText } from '~/common/i18n';
import { Card, scale, Text } from '~/components/ui';
import type { Competition } from '~/stores/competitions';

/** The points that each result earns. Only a ranking by wins and losses has them. */
export const PointValues = observer(({ competition }: { competition: Competition }) => {
  if (competition.pointCalculationType !== CompetitionPointCalculationType.WinLoss) return null;
  const values = [
    [i18n.s('UpsertMatchFormatOverlay:standard_win'), competition.standardWinPoint],
    [i18n.s('UpsertMatchFormatOverlay:standard_loss'), competition.standardLossPoint],
    [sportText(competition.sport, 'matches:tiebreaker_wins'), competition.tiebreakerWinPoint],
    [sportText(competition.sport, 'matches:tiebreaker_losses'), competition.tiebreakerLossPoint],
    [i18n.s('UpsertMatchFormatOverlay:draw'), competition.drawPoint],
  ] as const;
  return (
    <Card style={styles.card}>
      <Text type="item" role="heading">
        {i18n.s('UpsertMatchFormatOverlay:point_values')}
      </Text>
      <View style={styles.grid}>
        {values.map(([title, value]) => (
          <View key={title} style={styles.cell}>
            <Text size={13} weight={500} style={styles.title}>
              {title}
            </Text>
            <Text size={14} weight={800}>
              {value}
            </Text>
          </View>
        ))}
      </View>
    </Card>
  );
});

const styles = StyleSheet.create({
  card: { padding: scale(14), gap: scale(8) },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: scale(8) },
  cell: { width: '47%', flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  title: { flex: 1 },
});
