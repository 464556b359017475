import { SportStatUnit } from 'contract';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Storage } from '~/common/storage';
import { Text } from '~/components/ui';
import { statName } from './sportNames';

interface Props {
  stats: readonly { sportStatId: number; count: number }[];
  size?: 'sm';
  pillStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A player's stats in an activity, as pills. All of them belong to the sport of the first one. */
export const StatLineList = ({ stats, size, pillStyle, style }: Props) => {
  const sport = stats[0] && Storage.sports.getSportByStatId(stats[0].sportStatId);
  if (!sport) return null;
  const isSmall = size === 'sm';
  return (
    <View style={[styles.row, style]}>
      {stats.map(({ sportStatId, count }) => {
        const stat = sport.stats.find(({ id }) => id === sportStatId);
        if (!stat || count <= 0) return null;
        const name = statName(sport, stat);
        const isShare = stat.unit === SportStatUnit.Pct;
        return (
          <View key={sportStatId} style={[styles.pill, isSmall && styles.small, pillStyle]}>
            <Text size={isSmall ? 9 : 11}>
              {isShare ? `${Math.round(count * 100)}% ${name}` : `${name} · ${count}`}
            </Text>
          </View>
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  pill: {
    margin: scale(3),
    paddingHorizontal: scale(10),
    paddingVertical: verticalScale(4),
    borderRadius: scale(12),
    backgroundColor: Colors.YELLOW,
  },
  small: { paddingHorizontal: scale(8), paddingVertical: verticalScale(2) },
});
