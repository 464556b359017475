import { type ComponentRef, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { motion } from '~/common/transitions';
import {
  Colors,
  type IconName,
  scale,
  SvgIcon,
  Text,
  Tappable,
  verticalScale,
  window,
} from '~/components/ui';

export interface SwipeAction {
  icon: IconName;
  text: string;
  color: string;
  ink: string;
  action: () => void;
}

interface Props {
  /** Resets the swipe when a list recycles the view for another row. */
  id: string;
  actions: readonly SwipeAction[];
  children: ReactNode;
}

const ACTION_WIDTH = scale(96);

/** A row that reveals actions when swiped left. They are touch-only, so the caller must also offer them in a menu. */
export function SwipeRow({ id, actions, children }: Props) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  /** Most rows are never touched, so a list need not render their actions. */
  const [isTouched, setTouched] = useState(false);
  const [isOpen, setOpen] = useState(false);
  const close = (animated = !motion.isReduced) => scroller.current?.scrollTo({ x: 0, animated });
  const reset = useEffectEvent(() => isOpen && close(false));
  useEffect(() => void reset(), [id]);
  const width = 1 + actions.length * ACTION_WIDTH;
  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      snapToOffsets={[0, width]}
      decelerationRate="fast"
      directionalLockEnabled
      bounces={false}
      overScrollMode="never"
      scrollsToTop={false}
      showsHorizontalScrollIndicator={false}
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
      <View aria-hidden style={[styles.actions, { width }]}>
        {(isTouched || isOpen) &&
          actions.map(({ icon, text, color, ink, action }) => (
            <Tappable
              key={icon}
              tabIndex={-1}
              onPress={() => {
                close();
                action();
              }}
              style={[styles.action, { backgroundColor: color }]}
            >
              <SvgIcon name={icon} size={19} color={ink} />
              <Text size={11} color={ink} align="center" numberOfLines={2}>
                {text}
              </Text>
            </Tappable>
          ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { width: window.width },
  /** A row may end at a fraction of a point, where the actions must not show through. */
  actions: { flexDirection: 'row', flexGrow: 1, paddingLeft: 1, backgroundColor: Colors.WHITE },
  action: {
    width: ACTION_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(2),
    paddingHorizontal: scale(4),
  },
});
