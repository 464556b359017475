/*
 * Cuts the items of each section into rows and gives these to a `SectionList`, so that whole rows
 * are virtualised rather than single tiles. Each row then draws a fixed number of equally wide
 * places and fills them from the left. A tile that throws while rendering is replaced within its
 * own place, and its neighbours stay.
 */
import type { ReactElement, ReactNode } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { chunk } from '~/common/utilities';
import { RowBoundary } from './RowBoundary';

export interface TileSection<Item> {
  key: string;
  /** A sticky header. */
  header?: ReactElement;
  /**
   * In display order, left to right and then down.
   */
  items: readonly Item[];
}

/**
 * A row is keyed by its first item. With three columns, the items a, b, c, d make rows keyed a and
 * d; inserting x in front makes them x and c, so both rows are mounted anew.
 */
interface Props<Item> {
  sections: readonly TileSection<Item>[];
  /**
   * Also the number of places in an incomplete row: seven items in three columns end with one tile
   * and two empty places, which keep that tile from growing to the full width.
   */
  columns: number;
  /** Unique within a section. */
  keyOf: (item: Item) => string | number;
  renderTile: (item: Item) => ReactNode;
  header?: ReactElement;
  footer?: ReactElement;
}

/** A virtualised grid of tiles in sections. */
export const TileGrid = <Item,>({
  sections,
  columns,
  keyOf,
  renderTile,
  header: listHeader,
  footer,
}: Props<Item>) => (
  <SectionList
    sections={sections.map(({ key, header, items }) => ({ key, header, data: chunk(items, columns) }))}
    keyExtractor={(row) => String(keyOf(row[0]!))}
    renderSectionHeader={({ section }) => section.header ?? null}
    renderItem={({ item: row }) => (
      <View style={styles.row}>
        {Array.from({ length: columns }, (_, place) => (
          <View key={place} style={styles.place}>
            {row[place] !== undefined && <RowBoundary>{renderTile(row[place])}</RowBoundary>}
          </View>
        ))}
      </View>
    )}
    ListHeaderComponent={listHeader}
    ListFooterComponent={footer}
    stickySectionHeadersEnabled
    keyboardShouldPersistTaps="handled"
    keyboardDismissMode="on-drag"
    automaticallyAdjustKeyboardInsets
    initialNumToRender={8}
    contentContainerStyle={styles.content}
    style={styles.list}
  />
);

/**
 * Rows are separate list cells, so the vertical distance between tiles is padding below each row,
 * while `gap` only separates tiles side by side. The padding under the content lets the last row
 * scroll well clear of the bottom edge.
 */
const styles = StyleSheet.create({
  list: { flex: 1, backgroundColor: Colors.WHITE },
  content: { paddingBottom: scale(100) },
  row: {
    flexDirection: 'row',
    gap: scale(10),
    paddingHorizontal: scale(16),
    paddingBottom: verticalScale(10),
  },
  place: { flex: 1 },
});
