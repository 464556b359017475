/*
 * Lays out a pressable row whose text column takes the space between the icon tile and the
 * optional arrow. The line above each row separates it from what comes before, so rows can be
 * stacked without extra dividers.
 */
import { StyleSheet, View } from 'react-native';
import { BaseStyles, Colors, type IconName, scale, SvgIcon, Text, Touchable } from '~/components/ui';

interface Props {
  icon: IconName;
  title: string;
  /**
   * An empty note is left out like a missing one. The ternary yields null there, where `&&` would
   * put the empty string itself into a View.
   */
  note?: string;
  hasArrow?: boolean;
  onPress: () => void;
}

/** A list row with an icon tile, a title and a note. */
export const IconRow = ({ icon, title, note, hasArrow, onPress }: Props) => (
  <Touchable onPress={onPress} style={styles.row}>
    <View style={styles.tile}>
      <SvgIcon name={icon} size={18} color={Colors.BLUE} />
    </View>
    <View style={BaseStyles.flex1}>
      <Text type="item" numberOfLines={2}>
        {title}
      </Text>
      {note ? <Text type="note">{note}</Text> : null}
    </View>
    {hasArrow && <SvgIcon name="ico-arrow-right" size={14} color={Colors.MEDIUMGRAY} />}
  </Touchable>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingVertical: scale(12),
    paddingHorizontal: scale(16),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  tile: {
    width: scale(38),
    height: scale(38),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
