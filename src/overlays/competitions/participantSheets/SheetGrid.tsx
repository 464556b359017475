/*
 * Lays out titled sections of tiles, four to a row, inside a frame whose height is worked out from
 * the item counts. The caller supplies the items and how a tile is drawn; TileGrid does the
 * rendering, with each section's title as its key, so titles must differ within one grid.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';

interface Props<Item> {
  sections: readonly { title: string; items: readonly Item[] }[];
  renderTile: (item: Item) => ReactNode;
}

const COLUMNS = 4;
/**
 * HEADING and ROW feed only the height estimate, so a change to the heading's padding or to the
 * tiles needs a matching change here.
 */
const [HEADING, ROW, TALLEST] = [scale(44), scale(104), verticalScale(480)];

/** A virtualized grid under headings. A sheet has no height of its own, so this one estimates what it needs. */
export function SheetGrid<Item extends { id: string }>({ sections, renderTile }: Props<Item>) {
  // Five items need Math.ceil(5 / 4) = 2 rows, so that section adds HEADING + 2 * ROW; an empty
  // section still adds HEADING.
  const needed = sections.reduce(
    (sum, { items }) => sum + HEADING + Math.ceil(items.length / COLUMNS) * ROW,
    0,
  );
  return (
    <View style={[styles.frame, { height: Math.min(needed, TALLEST) }]}>
      <TileGrid
        columns={COLUMNS}
        keyOf={({ id }) => id}
        renderTile={renderTile}
        sections={sections.map(({ title, items }) => ({
          key: title,
          items,
          header: (
            <Text type="item" role="heading" style={styles.heading}>
              {title}
            </Text>
          ),
        }))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexShrink: 1 },
  heading: { paddingVertical: scale(10), paddingHorizontal: scale(16), backgroundColor: Colors.WHITE },
});
