import { type ReactElement, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { window } from '~/common/scaling';
import { OnTopProvider } from '../../base/OnTopContext';
import { isDialogOpen } from '../dialogs/TopWindow';
import type { PagerProps } from './PagerProps';

/** How far a finger moves until it is swiping, which is later than a row in a pane scrolls, and until it switches panes. */
const SWIPING = 12;
const SWIPED = 50;

/**
 * Panes that a swipe switches. Android's scroll view would take touches from whatever scrolls in them: here that comes
 * first. Panes that were shown keep their state.
 */
export function Pager<Key extends string>({
  keys,
  active,
  onSelect,
  renderPane,
}: PagerProps<Key>): ReactElement {
  const [built, setBuilt] = useState<ReadonlySet<Key>>(() => new Set([active]));
  if (!built.has(active)) setBuilt(new Set([...built, active]));

  const start = useRef<{ pageX: number; pageY: number } | null>(null);
  const onTouchStart = ({ nativeEvent: { pageX, pageY, touches } }: GestureResponderEvent) => {
    // The touches in a pane's dialogs arrive here too.
    start.current = touches.length > 1 || isDialogOpen() ? null : { pageX, pageY };
  };
  /** The distance to the right, or 0 if the finger moves up or down. */
  const swipeOf = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    if (!start.current) return 0;
    const right = pageX - start.current.pageX;
    return Math.abs(right) > 2 * Math.abs(pageY - start.current.pageY) ? right : 0;
  };
  const onRelease = (event: GestureResponderEvent) => {
    const right = swipeOf(event);
    const next = Math.abs(right) > SWIPED && keys[keys.indexOf(active) - Math.sign(right)];
    if (next) onSelect(next);
  };

  return (
    <View
      onTouchStart={onTouchStart}
      onMoveShouldSetResponder={(event) => Math.abs(swipeOf(event)) > SWIPING}
      // Keeps the pane from scrolling meanwhile.
      onResponderGrant={() => true}
      onResponderRelease={onRelease}
      style={styles.whole}
    >
      {keys
        .filter((key) => built.has(key))
        .map((key) => (
          <View
            key={key}
            aria-hidden={key !== active}
            importantForAccessibility={key === active ? 'auto' : 'no-hide-descendants'}
            style={[styles.pane, key !== active && styles.away]}
          >
            <OnTopProvider isOnTop={key === active}>{renderPane(key)}</OnTopProvider>
          </View>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { flex: 1, overflow: 'hidden' },
  pane: StyleSheet.absoluteFill,
  // Beside the screen, where it keeps its size and scroll position.
  away: { left: window.width, right: -window.width },
});
