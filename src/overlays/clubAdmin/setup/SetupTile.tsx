/*
 * Draws one choice of a radio group as a bordered tile with an icon above its label. The outer
 * view takes the given share of the row and the tile sits inside its padding.
 */
import { type DimensionValue, StyleSheet, View } from 'react-native';
import { Colors, type IconName, scale, SvgIcon, Tappable, Text } from '~/components/ui';

interface Props {
  label: string;
  icon?: IconName;
  /**
   * Sets both the state announced to screen readers and the green look.
   */
  isChosen: boolean;
  onPress: () => void;
  /** Its share of the row, gaps included. */
  width: DimensionValue;
}

/**
 * The surrounding grid needs the same value as a negative margin. Neighbouring tiles end up two
 * margins apart, scale(4) from each.
 */
export const TILE_MARGIN = scale(4);

/** A sport or a level in a wrapping grid. */
export const SetupTile = ({ label, icon, isChosen, onPress, width }: Props) => (
  <View style={{ width, padding: TILE_MARGIN }}>
    <Tappable
      role="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={[styles.tile, isChosen && styles.chosen]}
    >
      <SvgIcon name={icon} size={30} />
      <Text size={13} weight={700} align="center">
        {label}
      </Text>
    </Tappable>
  </View>
);

/**
 * Choosing a tile changes only its colours, so the grid does not shift.
 */
const styles = StyleSheet.create({
  tile: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(6),
    paddingVertical: scale(12),
    paddingHorizontal: scale(4),
    borderWidth: scale(1.5),
    borderRadius: scale(12),
    borderColor: Colors.LIGHTERGRAY,
  },
  chosen: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
