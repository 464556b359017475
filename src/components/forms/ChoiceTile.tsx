/*
 * Draws an option as a tile with an icon, a label and an optional note, in a compact or a large
 * variant. It holds no state: a press only calls `onPress`, and the tile looks chosen once the
 * parent passes `isChosen`.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Tappable, Text } from '~/components/ui';

interface Props {
  label: string;
  note?: string;
  icon?: IconName;
  isChosen: boolean;
  onPress: () => void;
  /** Uses a larger tile and a stronger colour, for a page with a single question. */
  isOnlyQuestion?: boolean;
  /**
   * Applied last, so it overrides the size and the colours of the chosen state.
   */
  style?: StyleProp<ViewStyle>;
}

/** A selectable tile for one of a few options. */
export const ChoiceTile = ({ label, note, icon, isChosen, onPress, isOnlyQuestion, style }: Props) => (
  <Tappable
    role="radio"
    aria-checked={isChosen}
    onPress={onPress}
    style={[
      styles.tile,
      isOnlyQuestion && styles.large,
      isChosen && (isOnlyQuestion ? styles.strong : styles.pale),
      style,
    ]}
  >
    <SvgIcon name={icon} size={isOnlyQuestion ? 42 : 18} />
    <Text size={isOnlyQuestion ? 16 : 13} weight={isOnlyQuestion ? 800 : 700} align="center">
      {label}
    </Text>
    {note && (
      <Text type="note" align="center">
        {note}
      </Text>
    )}
  </Tappable>
);

/**
 * Later entries override `tile`. A chosen compact tile gets a pale ground and a border of 2
 * instead of 1.5, while a chosen large one is filled and keeps 1.5.
 */
const styles = StyleSheet.create({
  tile: {
    minHeight: scale(64),
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(3),
    padding: scale(6),
    borderWidth: scale(1.5),
    borderRadius: scale(12),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  large: { borderRadius: scale(16), padding: scale(12) },
  pale: { borderWidth: scale(2), borderColor: Colors.YELLOW, backgroundColor: Colors.PALEYELLOW },
  strong: { borderColor: Colors.YELLOW, backgroundColor: Colors.YELLOW },
});
