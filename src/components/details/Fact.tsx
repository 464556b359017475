/*
 * Lays out one row whose icon and texts form a single block, which becomes a touch target only
 * when `onPress` is given. The action is a sibling of that block, so pressing it does not also
 * trigger the row.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';

interface Props {
  icon?: IconName;
  /** Replaces the icon. */
  mark?: ReactNode;
  text: string;
  /**
   * Has no effect while `isOff` is set, as grey then wins.
   */
  textColor?: string;
  /**
   * Null and an empty string both leave the line out.
   */
  note?: string | null;
  /** The activity is cancelled. */
  isOff?: boolean;
  /**
   * Strikes through the text but not the note, and works independently of `isOff`.
   */
  isStruck?: boolean;
  onPress?: () => void;
  /** A single action at the end of the row. */
  action?: ReactNode;
}

/** A row of a details page: an icon tile, a text with a note, and at most one action. */
export const Fact = ({
  icon,
  mark,
  text,
  textColor = Colors.BLACK,
  note,
  isOff,
  isStruck,
  onPress,
  action,
}: Props) => {
  // Shared by the pressable and the plain variant below, so both look the same. `isOff` fades the
  // icon and greys the text, but does not block `onPress`.
  const words = (
    <>
      <View aria-disabled={isOff} style={isOff && styles.off}>
        {mark ?? <IconTile icon={icon} />}
      </View>
      <View style={styles.words}>
        <Text type="item" color={isOff ? Colors.DARKGRAY : textColor} style={isStruck && styles.struck}>
          {text}
        </Text>
        {note ? <Text type="note">{note}</Text> : null}
      </View>
    </>
  );
  return (
    <View style={styles.row}>
      {onPress ? (
        <Touchable onPress={onPress} style={styles.content}>
          {words}
        </Touchable>
      ) : (
        <View style={styles.content}>{words}</View>
      )}
      {action}
    </View>
  );
};

/**
 * As high as the `minHeight` of `content`, so a row with one line of text is no lower than its
 * tile.
 */
const IconTile = ({ icon }: { icon?: IconName }) => (
  <View style={styles.tile}>
    <SvgIcon name={icon} size={18} color={Colors.BLUE} />
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    paddingVertical: verticalScale(8),
    paddingHorizontal: scale(16),
  },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(12), minHeight: scale(38) },
  words: { flex: 1 },
  tile: {
    width: scale(38),
    height: scale(38),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  off: { opacity: 0.5 },
  struck: { textDecorationLine: 'line-through' },
});
