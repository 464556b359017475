/*
 * Lays pictures side by side as full-size pages and lets touches move them. The gestures write
 * shared values and two animated styles read them, so dragging and zooming need no React render.
 * The current index belongs to the caller: a finished swipe reports the new one through onIndex,
 * and when it comes back as a prop the effect settles the row there and resets the zoom. That zoom
 * also decides whether a drag turns pages or moves the enlarged picture.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  GestureDetector,
  GestureHandlerRootView,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { window } from '~/common/scaling';
import { Image, Text } from '~/components/ui';

interface Props {
  urls: readonly string[];
  index: number;
  onIndex: (index: number) => void;
  onClose: () => void;
}

const { height: HEIGHT, width: WIDTH } = window;
const CLOSER = 2.5;
const CLOSEST = 4;
/** Dragging down this far closes the viewer. */
const DISMISS_DISTANCE = 60;
/** A fraction of the width. A quick flick counts as a longer distance. */
const TURN = 0.25;
/**
 * Pages added to the distance for a speed of 1000 points per second.
 */
const FLICK = 0.2;

/** A photo pager: swipe to page, pinch or double-tap to zoom, drag down to close. */
export function PhotoViewer({ urls, index, onIndex, onClose }: Props) {
  // Fractional during a drag: 1.5 is halfway between the second and third pictures.
  const place = useSharedValue(index);
  const fall = useSharedValue(0);
  const way = useSharedValue<'unknown' | 'across' | 'down'>('unknown');
  const zoom = useSharedValue(1);
  const [x, y] = [useSharedValue(0), useSharedValue(0)];
  // Snapshot taken when a pan or pinch begins, because translation and scale are measured from
  // that moment.
  const start = useSharedValue({ place: index, zoom: 1, x: 0, y: 0 });
  // Gesture handlers capture the first render's values, so they read everything that changes from here.
  const last = useSharedValue(0);

  // Zoom and shift drop at once, so the next picture doesn't start enlarged. The array counts by
  // identity: new urls with the same contents reset the zoom too.
  useEffect(() => {
    last.set(urls.length - 1);
    place.set(withTiming(index));
    zoom.set(1);
    x.set(0);
    y.set(0);
  }, [index, last, place, urls, x, y, zoom]);

  const remember = () => {
    'worklet';
    start.set({ place: place.get(), zoom: zoom.get(), x: x.get(), y: y.get() });
  };
  /** Keeps part of a zoomed picture in view. */
  const shiftTo = (toX: number, toY: number) => {
    'worklet';
    // A scaled picture sticks out by half its extra size on each side: at zoom 2.5 and a width of
    // 400 that is (2.5 - 1) * 400 / 2 = 300. This needs a zoom above 1, since a smaller one turns
    // the limits negative.
    const [across, down] = [((zoom.get() - 1) * WIDTH) / 2, ((zoom.get() - 1) * HEIGHT) / 2];
    x.set(Math.min(across, Math.max(-across, toX)));
    y.set(Math.min(down, Math.max(-down, toY)));
  };
  const rest = () => {
    'worklet';
    zoom.set(withTiming(1));
    x.set(withTiming(0));
    y.set(withTiming(0));
  };

  const pan = usePanGesture({
    onActivate: () => {
      remember();
      way.set('unknown');
    },
    onUpdate: ({ translationX, translationY }) => {
      if (zoom.get() > 1) {
        shiftTo(start.get().x + translationX, start.get().y + translationY);
        return;
      }
      // A gesture starts at zero, so its direction is known only at the first move.
      if (way.get() === 'unknown' && translationX !== translationY)
        way.set(Math.abs(translationY) > Math.abs(translationX) ? 'down' : 'across');
      // Dragging left raises the place: from 1, a move of -100 at a width of 400 gives 1.25. The
      // row can be pulled 0.3 of a page past either end.
      if (way.get() === 'down') fall.set(translationY);
      else place.set(Math.min(last.get() + 0.3, Math.max(-0.3, start.get().place - translationX / WIDTH)));
    },
    onDeactivate: ({ velocityX }) => {
      if (zoom.get() > 1) return;
      if (way.get() === 'down') {
        // The distance counts in both directions. The callback is scheduled because this handler
        // runs as a worklet, away from React's thread.
        if (Math.abs(fall.get()) > DISMISS_DISTANCE) scheduleOnRN(onClose);
        else fall.set(withTiming(0));
        return;
      }
      // Rounded because a drag can catch the row in the middle of its animation.
      const from = Math.round(start.get().place);
      // Leftward velocity is negative, hence the subtraction. From 1, dragged to 1.1 at -1000
      // points per second: 1.1 - 1 + 0.2 = 0.3, which exceeds TURN, so the row goes on to 2.
      const moved = place.get() - from - (velocityX / 1000) * FLICK;
      const turn = Math.abs(moved) > TURN ? Math.sign(moved) : 0;
      const next = Math.min(last.get(), Math.max(0, from + turn));
      place.set(withTiming(next));
      if (next !== from) scheduleOnRN(onIndex, next);
    },
  });
  const pinch = usePinchGesture({
    onActivate: remember,
    // The picture may shrink a little under the fingers; letting go at 1 or below brings it back
    // to rest.
    onUpdate: ({ scale }) => zoom.set(Math.min(CLOSEST, Math.max(0.8, start.get().zoom * scale))),
    onDeactivate: () => {
      if (zoom.get() <= 1) rest();
    },
  });
  const tap = useTapGesture({
    numberOfTaps: 2,
    onActivate: () => {
      if (zoom.get() > 1) rest();
      else zoom.set(withTiming(CLOSER));
    },
  });
  const gestures = useSimultaneousGestures(tap, pan, pinch);

  const rowStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: -place.get() * WIDTH }, { translateY: fall.get() }],
  }));
  // Shifting is listed before scaling, so x and y stay in screen points whatever the zoom.
  const closeStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: zoom.get() }],
  }));

  // Only the current picture and its direct neighbours are mounted. They are placed absolutely, so
  // leaving out the others doesn't move them.
  return (
    <GestureHandlerRootView style={styles.whole}>
      <GestureDetector gesture={gestures}>
        {/* The gesture view must stay in place while the row moves, since it only receives touches within
            its bounds. */}
        <View style={styles.whole}>
          <Animated.View style={[styles.whole, rowStyle]}>
            {urls.map((url, position) =>
              Math.abs(position - index) > 1 ? null : (
                <View
                  key={url}
                  aria-hidden={position !== index}
                  style={[styles.photo, { left: position * WIDTH }]}
                >
                  <Animated.View style={[styles.whole, position === index && closeStyle]}>
                    <Image
                      source={url}
                      resizeMode="contain"
                      containStyles={styles.picture}
                      defaultComponent={missing()}
                    />
                  </Animated.View>
                </View>
              ),
            )}
          </Animated.View>
        </View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

/** Deleted meanwhile, or failed to load. */
const missing = () => (
  <View style={styles.missing}>
    <Text color={Colors.LIGHTGRAY}>{i18n.s('common:not_available.short')}</Text>
  </View>
);

const styles = StyleSheet.create({
  whole: { flex: 1 },
  photo: { position: 'absolute', top: 0, bottom: 0, width: WIDTH },
  missing: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // Prevents the browser's native image drag.
  picture: { flex: 1, pointerEvents: 'none' },
});
