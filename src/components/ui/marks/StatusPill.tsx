import { StyleSheet, View } from 'react-native';
import { Colors, textColorOn } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Text } from '../text/Text';

interface Props {
  label: string;
  color: string;
  /** For dense rows: a thin border and a dot in the colour. */
  outlined?: boolean;
  /** More than one for narrow tiles, where the label also gets more of the width. */
  numberOfLines?: number;
}

/** A person's status in a meet, club or competition. */
export const StatusPill = ({ label, color, outlined, numberOfLines = 1 }: Props) => (
  <View
    style={[
      styles.pill,
      numberOfLines > 1 && styles.narrow,
      { borderColor: color, backgroundColor: outlined ? Colors.WHITE : color },
    ]}
  >
    {outlined && <View style={[styles.dot, { backgroundColor: color }]} />}
    <Text
      type="badge"
      align="center"
      color={outlined ? Colors.BLACK : textColorOn(color)}
      numberOfLines={numberOfLines}
      style={styles.label}
    >
      {label}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: scale(4),
    borderWidth: scale(1),
    borderRadius: scale(12),
    paddingHorizontal: scale(8),
    paddingVertical: scale(1.5),
  },
  narrow: { paddingHorizontal: scale(3) },
  label: { flexShrink: 1 },
  dot: { width: scale(6), height: scale(6), borderRadius: scale(3) },
});
