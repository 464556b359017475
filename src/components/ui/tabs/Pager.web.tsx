import { type ReactElement, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View, type ViewStyle } from 'react-native';
import { OnTopProvider } from '../../base/OnTopContext';
import { isDialogOpen } from '../dialogs/TopWindow';
import type { PagerProps } from './PagerProps';

/** The minimum horizontal distance of a swipe. */
const SWIPE = 70;

/** Whether the touch target is inside a horizontal scroll view. */
function scrollsSideways(target: unknown, until: unknown): boolean {
  let element = target instanceof Element ? target : null;
  for (; element && element !== until; element = element.parentElement)
    if (element.scrollWidth > element.clientWidth + 1 && getComputedStyle(element).overflowX !== 'visible')
      return getComputedStyle(element).overflowX !== 'hidden';
  return false;
}

/**
 * Shows only the active pane, so that the keyboard and screen readers never reach a hidden one. Hidden panes
 * keep their state. A swipe switches panes.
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

  const onTouchStart = ({ nativeEvent, currentTarget }: GestureResponderEvent) => {
    const [finger, another] = nativeEvent.touches;
    // The touches in a pane's dialogs arrive here too.
    const isFree = !another && !isDialogOpen() && !scrollsSideways(nativeEvent.target, currentTarget);
    start.current = finger && isFree ? finger : null;
  };
  const onTouchEnd = ({ nativeEvent }: GestureResponderEvent) => {
    const from = start.current;
    const to = nativeEvent.changedTouches[0];
    start.current = null;
    if (!from || !to) return;
    const [right, down] = [to.pageX - from.pageX, to.pageY - from.pageY];
    if (Math.abs(right) < SWIPE || Math.abs(right) < 2 * Math.abs(down)) return;
    const next = keys[keys.indexOf(active) - Math.sign(right)];
    if (next) onSelect(next);
  };

  return (
    <View style={styles.whole} onTouchStart={onTouchStart} onTouchEnd={onTouchEnd}>
      {keys
        .filter((key) => built.has(key))
        .map((key) => (
          <View key={key} role="tabpanel" style={key === active ? styles.whole : styles.away}>
            <OnTopProvider isOnTop={key === active}>{renderPane(key)}</OnTopProvider>
          </View>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { flex: 1 },
  // `display: none` would reset the scroll position.
  away: { ...StyleSheet.absoluteFill, visibility: 'hidden' } as ViewStyle,
});
