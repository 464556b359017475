import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { motion } from '~/common/transitions';
import { Colors, SideScroll, window } from '~/components/ui';
import { ACTION_WIDTH, SwipeActions, type SwipeRowProps } from './SwipeActions';

/** A row that reveals actions when swiped left: a scroll view that snaps, which browsers do without a library. */
export function SwipeRow({ id, actions, children }: SwipeRowProps) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  /** Most rows are never touched, so a list need not render their actions. */
  const [isTouched, setTouched] = useState(false);
  const [isOpen, setOpen] = useState(false);
  const close = (animated = !motion.isReduced) => scroller.current?.scrollTo({ x: 0, animated });
  const reset = useEffectEvent(() => isOpen && close(false));
  useEffect(() => void reset(), [id]);
  const width = 1 + actions.length * ACTION_WIDTH;
  return (
    <SideScroll
      ref={scroller}
      pagingEnabled
      scrollEventThrottle={32}
      onTouchStart={() => setTouched(true)}
      onScroll={({ nativeEvent }) => setOpen(nativeEvent.contentOffset.x > 0)}
    >
      <View style={styles.row}>
        {children}
        {isOpen && (
          <Pressable aria-hidden tabIndex={-1} onPress={() => close()} style={StyleSheet.absoluteFill} />
        )}
      </View>
      <View style={[styles.actions, { width }]}>
        {(isTouched || isOpen) && <SwipeActions actions={actions} close={close} />}
      </View>
    </SideScroll>
  );
}

const styles = StyleSheet.create({
  row: { width: window.width },
  /** A row may end at a fraction of a point, where the actions must not show through. */
  actions: { flexDirection: 'row', paddingLeft: 1, backgroundColor: Colors.WHITE },
});
