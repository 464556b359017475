import { type ComponentRef, type PropsWithChildren, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SideScroll, Text, Touchable, verticalScale, window } from '~/components/ui';
import type { ScrollSync } from './ScrollSync';

/**
 * A table whose team column stays in place while its figures scroll sideways. Each row holds both halves, so they have
 * the same height however the names wrap, and the rows fit a virtualised list. Widths are design sizes.
 */
interface Table {
  teamWidth: number;
  columns: readonly { textKey: string; width: number }[];
  sync: ScrollSync;
}

interface Cell {
  value: string | number;
  isBold?: boolean;
  onPress?: () => void;
}

function SyncedScroller({ sync, children }: PropsWithChildren<{ sync: ScrollSync }>) {
  const view = useRef<ComponentRef<typeof ScrollView>>(null);
  useEffect(() => sync.add(view.current!), [sync]);
  return (
    <SideScroll
      ref={view}
      bounces={false}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => view.current && sync.onScroll(view.current, nativeEvent.contentOffset.x)}
      onContentSizeChange={() => view.current && sync.align(view.current)}
    >
      {children}
    </SideScroll>
  );
}

function Figures({ table, children }: PropsWithChildren<{ table: Table }>) {
  const total = table.columns.reduce((sum, { width }) => sum + width, table.teamWidth);
  if (scale(total) > window.width) return <SyncedScroller sync={table.sync}>{children}</SyncedScroller>;
  return <View style={styles.figures}>{children}</View>;
}

export const SplitHeader = ({ table, children }: PropsWithChildren<{ table: Table }>) => (
  <View style={styles.row}>
    <View style={[styles.team, { width: scale(table.teamWidth) }]}>{children}</View>
    <Figures table={table}>
      {table.columns.map(({ textKey, width }) => (
        <View key={textKey} style={[styles.cell, styles.title, { width: scale(width) }]}>
          <Text size={10.5} color={Colors.DARKGRAY} align="center">
            {i18n.s(textKey)}
          </Text>
        </View>
      ))}
    </Figures>
  </View>
);

/** `children` is the team; `cells` has one entry for each column. */
export const SplitRow = ({ table, cells, children }: PropsWithChildren<{ table: Table; cells: Cell[] }>) => (
  <View testID="team-row" style={styles.row}>
    <View style={[styles.team, { width: scale(table.teamWidth) }]}>{children}</View>
    <Figures table={table}>
      {table.columns.map(({ textKey, width }, column) => {
        const { value, isBold, onPress } = cells[column]!;
        const style = [styles.cell, { width: scale(width) }];
        const figure = (
          <Text size={14.5} weight={isBold || onPress ? 800 : 600} color={onPress && Colors.BLUE}>
            {value}
          </Text>
        );
        return onPress ? (
          <Touchable
            key={textKey}
            aria-label={`${i18n.s(textKey)}: ${value}`}
            onPress={onPress}
            style={style}
          >
            {figure}
          </Touchable>
        ) : (
          <View key={textKey} style={style}>
            {figure}
          </View>
        );
      })}
    </Figures>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: Colors.WHITEGRAY },
  team: { justifyContent: 'center', paddingLeft: scale(14), paddingVertical: verticalScale(8) },
  figures: { flex: 1, flexDirection: 'row' },
  cell: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  title: { paddingVertical: verticalScale(6) },
});
