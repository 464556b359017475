import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';

export const CARDS_PER_ROW = 4;
export const COMPETITION_PARTICIPANT_AVATAR_SIZE = 52;

/** Participant cards and open slots, four to a row. It renders them all: give it one row of a long list. */
export const CardGrid = ({ children }: { children: ReactNode }) => (
  <View style={styles.grid}>{children}</View>
);

interface CellProps {
  /** Sets the team's minimum size apart from its optional places. */
  hasDivider?: boolean;
  children: ReactNode;
}

export const CardCell = ({ hasDivider, children }: CellProps) => (
  <View style={styles.cell}>
    {children}
    {hasDivider && <View style={styles.divider} />}
  </View>
);

interface SlotProps {
  label?: string;
  /** Without it the slot is only a dashed circle. */
  onPress?: () => void;
  /** A place beyond the team's minimum size. */
  isOptional?: boolean;
  hasDivider?: boolean;
}

/** A free place among participant cards. */
export function OpenSlot({ label, onPress, isOptional, hasDivider }: SlotProps) {
  const color = isOptional ? Colors.DARKGRAY : Colors.BLUE;
  return (
    <CardCell hasDivider={hasDivider}>
      {onPress ? (
        <Touchable onPress={onPress} style={styles.slot}>
          <View style={[styles.circle, { borderColor: color }]}>
            <SvgIcon name="ico-plus" size={18} color={color} />
          </View>
          <Text size={12} weight={700} align="center">
            {label}
          </Text>
        </Touchable>
      ) : (
        <View style={styles.circle} />
      )}
    </CardCell>
  );
}

const SIZE = scale(COMPETITION_PARTICIPANT_AVATAR_SIZE);

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: scale(10) },
  cell: {
    width: `${100 / CARDS_PER_ROW}%`,
    alignItems: 'center',
    gap: scale(4),
    paddingHorizontal: scale(3),
    paddingVertical: scale(6),
  },
  divider: {
    position: 'absolute',
    top: scale(6),
    right: 0,
    width: 1,
    height: SIZE,
    backgroundColor: Colors.LIGHTGRAY,
  },
  slot: { alignSelf: 'stretch', alignItems: 'center', gap: scale(4) },
  circle: {
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: scale(1.5),
    borderStyle: 'dashed',
    borderColor: Colors.GRAY,
    backgroundColor: Colors.WHITE,
  },
});
