import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, type RefreshControlProps, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';

const DISC = 36;
/** How far the indicator must travel to refresh. It moves half as far as the finger. */
const THRESHOLD = 56;

/** Whether everything between the finger and the list's frame is scrolled to the top. */
function isAtTop(target: Element | null, frame: Element): boolean {
  for (let element = target; element && element !== frame; element = element.parentElement)
    if (element.scrollTop > 0) return false;
  return true;
}

/**
 * Pull to refresh for touch screens in a browser. metro.config.js puts it in place of React Native's `RefreshControl`,
 * so import that one. The scroll view passes itself as the child.
 */
export default function WebRefreshControl({
  refreshing,
  onRefresh,
  enabled = true,
  progressViewOffset = 0,
  style,
  children,
}: RefreshControlProps) {
  const frame = useRef<HTMLElement>(null);
  // An inverted list is pulled up from the bottom. Its flip comes with `style`, and must apply to the list
  // alone. Every scroll view has some transform, so look for the flip itself.
  const isInverted = /scaleY\W+-1/.test(JSON.stringify(StyleSheet.flatten(style)?.transform ?? ''));
  const [pulled, setPulled] = useState(0);
  const refresh = useEffectEvent(() => refreshing || onRefresh?.());

  useEffect(() => {
    const element = frame.current;
    if (!element || !enabled) return undefined;
    let start: Touch | undefined;
    let distance = 0;
    const reset = () => {
      start = undefined;
      setPulled((distance = 0));
    };
    const onStart = ({ touches, target }: TouchEvent) => {
      reset();
      if (touches.length === 1 && isAtTop(target as Element, element)) start = touches[0];
    };
    const onMove = ({ touches }: TouchEvent) => {
      if (!start) return;
      const down = (touches[0]!.clientY - start.clientY) * (isInverted ? -1 : 1);
      const sideways = Math.abs(touches[0]!.clientX - start.clientX);
      // The gesture is a scroll or a swipe between panes.
      if (down < 0 || (!distance && sideways > down)) return reset();
      setPulled((distance = Math.min(down / 2, THRESHOLD * 1.5)));
    };
    const onEnd = () => {
      if (distance >= THRESHOLD) void refresh();
      reset();
    };
    const listeners = new AbortController();
    const options = { passive: true, signal: listeners.signal };
    element.addEventListener('touchstart', onStart, options);
    element.addEventListener('touchmove', onMove, options);
    element.addEventListener('touchend', onEnd, options);
    element.addEventListener('touchcancel', reset, options);
    return () => listeners.abort();
  }, [enabled, isInverted]);

  const travel = refreshing ? THRESHOLD : pulled;
  return (
    <View ref={frame as never} style={[styles.frame, style, styles.upright]}>
      {children}
      {travel > 0 && (
        <View
          aria-hidden
          testID="refresh-indicator"
          style={[
            styles.disc,
            {
              [isInverted ? 'bottom' : 'top']: progressViewOffset + travel - DISC,
              opacity: travel / THRESHOLD,
            },
          ]}
        >
          <ActivityIndicator color={Colors.BLUE} animating={travel >= THRESHOLD} hidesWhenStopped={false} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
  upright: { transform: 'none' },
  disc: {
    position: 'absolute',
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: DISC,
    height: DISC,
    borderRadius: DISC / 2,
    backgroundColor: Colors.WHITE,
    boxShadow: '0 1px 6px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
  },
});
