/*
 * Shows the panes as a scrolling row of tabs and keeps the selected one in view. It holds no
 * selection itself: a press goes to `onSelect`, and the new `selected` from the parent then
 * colours the tile and moves the row.
 */
import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { motion } from '~/common/transitions';
import { Colors, scale, SideScroll, SvgIcon, Text, Touchable, verticalScale, window } from '~/components/ui';
import type { PaneEntry, StatsPane } from './panes';

interface Props {
  panes: readonly PaneEntry[];
  selected: StatsPane;
  onSelect: (pane: StatsPane) => void;
}

/** Leaves part of a tile at the edge, which shows that the row scrolls. */
const TILE_WIDTH = window.width / 3.9;
/**
 * The gap and the edge are used both in the styles and in the scroll position, which would be off
 * if the two differed.
 */
const GAP = scale(8);
const EDGE = scale(16);

/** The row of tiles that switches panes. The selected tile scrolls to the middle. */
export function PaneSelector({ panes, selected, onSelect }: Props) {
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  // Gives -1 if the selected pane is not among the tiles; the position then falls below 0 and the
  // row scrolls to its start.
  const index = panes.findIndex(({ pane }) => pane === selected);
  useEffect(() => {
    // The tile's left edge minus the space left of a centred tile. With a window of 390 and a
    // scale of 1, a tile is 100 wide: index 3 gives 16 + 3 × 108 - 145 = 195, and index 0 gives
    // -129, which becomes 0.
    const x = EDGE + index * (TILE_WIDTH + GAP) - (window.width - TILE_WIDTH) / 2;
    row.current?.scrollTo({ x: Math.max(0, x), animated: !motion.isReduced });
  }, [index]);
  return (
    <SideScroll ref={row} style={styles.scroller}>
      <View role="tablist" style={styles.row}>
        {panes.map(({ pane, textKey, icon, iconColor = Colors.BLACK }) => {
          const isSelected = pane === selected;
          return (
            <Touchable
              key={pane}
              role="tab"
              aria-selected={isSelected}
              onPress={() => onSelect(pane)}
              style={[styles.tile, isSelected && styles.selected]}
            >
              <SvgIcon name={icon} size={24} color={isSelected ? Colors.WHITE : iconColor} />
              <Text
                size={12}
                weight={700}
                align="center"
                color={isSelected ? Colors.WHITE : Colors.BLACK}
                keepsSize
              >
                {i18n.s(textKey)}
              </Text>
            </Touchable>
          );
        })}
      </View>
    </SideScroll>
  );
}

/**
 * The scroller must not grow, or it would take height from the pane below. A selected tile changes
 * only its colours and keeps its border, so its size stays the same.
 */
const styles = StyleSheet.create({
  scroller: { flexGrow: 0, flexShrink: 0 },
  row: {
    flexDirection: 'row',
    gap: GAP,
    paddingHorizontal: EDGE,
    paddingTop: verticalScale(6),
    paddingBottom: verticalScale(12),
  },
  tile: {
    width: TILE_WIDTH,
    minHeight: scale(68),
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(5),
    borderRadius: scale(12),
    borderWidth: scale(1),
    borderColor: Colors.LIGHTGRAY,
  },
  selected: { backgroundColor: Colors.BLUE, borderColor: Colors.BLUE },
});
