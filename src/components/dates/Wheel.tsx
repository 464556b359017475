import { type ReactNode, useEffect, useReducer, useRef, useState } from 'react';
import {
  FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Adjustable, Text } from '~/components/ui';
import { notFocusable } from '~/components/ui/dialogs/dialogFocus';

const ROW = scale(38);
/** Two rows above the chosen one and two below. */
const MARGIN_ROWS = 2;
/** Browsers report scroll events but no scroll end, so wait for this long a pause. */
const AT_REST = 120;

interface Props {
  label: string;
  rows: readonly string[];
  chosen: number;
  onChoose: (row: number) => void;
  flex?: number;
}

/** A wheel picker column. The value in the middle is selected. */
export function Wheel({ label, rows, chosen, onChoose, flex = 1 }: Props) {
  const list = useRef<FlatList<string>>(null);
  const settle = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [start] = useState(chosen);
  /**
   * Forces a re-render: a rejected selection leaves `chosen` unchanged, and the wheel must scroll back to it.
   */
  const [turns, countTurn] = useReducer((count: number) => count + 1, 0);
  const turnTo = (row: number, animated = true) =>
    list.current?.scrollToOffset({ offset: row * ROW, animated });

  useEffect(() => turnTo(chosen, turns > 0), [chosen, rows.length, turns]);
  useEffect(() => () => clearTimeout(settle.current), []);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const row = Math.min(Math.max(Math.round(nativeEvent.contentOffset.y / ROW), 0), rows.length - 1);
    clearTimeout(settle.current);
    settle.current = setTimeout(() => {
      if (row !== chosen) onChoose(row);
      countTurn();
    }, AT_REST);
  };

  const turnBy = (rowCount: number) => {
    const next = Math.min(Math.max(chosen + rowCount, 0), rows.length - 1);
    if (next === chosen) return;
    // No animation: a row that it passed could be taken for the choice, and undo the key press.
    clearTimeout(settle.current);
    turnTo(next, false);
    onChoose(next);
  };

  return (
    <Adjustable
      onTurn={turnBy}
      aria-label={label}
      aria-valuetext={rows[chosen]}
      aria-valuenow={chosen}
      aria-valuemin={0}
      aria-valuemax={rows.length - 1}
      style={[styles.wheel, { flex }]}
    >
      <FlatList
        ref={list}
        tabIndex={-1}
        aria-hidden
        data={rows}
        keyExtractor={(row) => row}
        getItemLayout={(_, index) => ({ length: ROW, offset: ROW * index, index })}
        // iOS would not report the position, and the list show no rows there: the effect scrolls to it.
        contentOffset={Platform.OS === 'ios' ? undefined : { x: 0, y: start * ROW }}
        snapToInterval={ROW}
        decelerationRate="fast"
        showsVerticalScrollIndicator={false}
        windowSize={3}
        scrollEventThrottle={32}
        onScroll={onScroll}
        contentContainerStyle={styles.margins}
        renderItem={({ item, index }) => (
          <Pressable {...notFocusable} style={styles.row} onPress={() => onChoose(index)}>
            <Text
              size={17}
              weight={index === chosen ? 800 : 600}
              color={index === chosen ? Colors.BLACK : Colors.MEDIUMGRAY}
              numberOfLines={1}
              keepsSize
            >
              {item}
            </Text>
          </Pressable>
        )}
      />
    </Adjustable>
  );
}

/** Wheels side by side, over a band that marks the chosen row. */
export const WheelGroup = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={[styles.group, style]}>
    <View style={styles.band} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  group: { flexDirection: 'row' },
  band: {
    position: 'absolute',
    top: ROW * MARGIN_ROWS,
    left: 0,
    right: 0,
    height: ROW,
    borderRadius: scale(8),
    backgroundColor: Colors.LIGHTBLUE,
  },
  wheel: { height: ROW * (2 * MARGIN_ROWS + 1) },
  margins: { paddingVertical: ROW * MARGIN_ROWS },
  row: { height: ROW, alignItems: 'center', justifyContent: 'center' },
});
