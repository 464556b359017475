/*
 * Draws a pressable tile with an icon, a label and an optional note, and changes its background
 * when chosen. It keeps no state: the parent passes `isChosen` and reacts to `onPress`.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Colors, type IconName, scale, SvgIcon, Tappable, Text } from '~/components/ui';

interface Props {
  icon?: IconName;
  label: string;
  note?: string;
  /**
   * This only tells assistive technology what kind of control it is. Whether several tiles can be
   * chosen at once is up to the parent.
   */
  role: 'checkbox' | 'radio';
  isChosen: boolean;
  onPress: () => void;
  /** By default the tiles of a row share its width. */
  style?: StyleProp<ViewStyle>;
}

/**
 * A given `style` replaces the default `flex: 1` instead of adding to it. It comes last in the
 * array, so it also wins over the tile's own styles, the chosen background included.
 */
export const OptionTile = ({ icon, label, note, role, isChosen, onPress, style = styles.shared }: Props) => (
  <Tappable
    role={role}
    aria-checked={isChosen}
    onPress={onPress}
    style={[styles.tile, isChosen && styles.chosen, style]}
  >
    <SvgIcon name={icon} size={22} />
    <Text size={11} weight={700} align="center">
      {label}
    </Text>
    {note && (
      <Text size={10} weight={500} align="center">
        {note}
      </Text>
    )}
  </Tappable>
);

const styles = StyleSheet.create({
  tile: {
    minHeight: scale(66),
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(2),
    paddingHorizontal: scale(3),
    paddingVertical: scale(8),
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  shared: { flex: 1 },
  chosen: { backgroundColor: Colors.GREEN },
});
