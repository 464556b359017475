/*
 * Draws a community's counts side by side, each above its translated word. The table ties a word
 * to a field of the metrics, so the row follows the table's order, and a further figure needs an
 * entry there, a translation and a field of that name.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Text } from '~/components/ui';
import type { CommunityFeatures } from '~/stores/community';

/**
 * The two names may differ: clubs are counted by groupsCount. The const assertion keeps the
 * literal types, which lets count index the metrics. A missing count shows as a dash, but 0 is
 * shown as 0, because ?? replaces only null and undefined.
 */
const METRICS = [
  { key: 'activities', count: 'activitiesCount' },
  { key: 'clubs', count: 'groupsCount' },
  { key: 'players', count: 'playersCount' },
  { key: 'sports', count: 'sportsCount' },
] as const;

/** A community's activity metrics. */
export const CommunityDetailMetrics = ({ features }: { features: CommunityFeatures | null }) => (
  <View style={styles.row}>
    {METRICS.map(({ key, count }) => (
      <View key={key} accessible style={styles.metric}>
        <Text size={19} weight={800} align="center">
          {features?.metrics[count]?.toLocaleString(i18n.language) ?? '-'}
        </Text>
        <Text type="note" align="center">
          {i18n.s(`common:${key}`)}
        </Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: scale(6),
    paddingVertical: verticalScale(16),
    paddingHorizontal: scale(8),
    backgroundColor: Colors.WHITE,
  },
  metric: { flex: 1 },
});
