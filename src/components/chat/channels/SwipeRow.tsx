import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { Colors, type IconName, scale, SvgIcon, Text, Tappable, verticalScale } from '~/components/ui';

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

/** A row that reveals actions when swiped left. They are touch-only, so the caller must also offer them in a menu. */
export function SwipeRow({ id, actions, children }: Props) {
  const row = useRef<SwipeableMethods>(null);
  useEffect(() => row.current?.reset(), [id]);
  return (
    <Swipeable
      ref={row}
      friction={1.5}
      overshootRight={false}
      renderRightActions={() => (
        <View aria-hidden style={styles.actions}>
          {actions.map(({ icon, text, color, ink, action }) => (
            <Tappable
              key={icon}
              tabIndex={-1}
              onPress={() => {
                row.current?.close();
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
      )}
    >
      {children}
    </Swipeable>
  );
}

const styles = StyleSheet.create({
  /** A row may end at a fraction of a point, where the actions must not show through. */
  actions: { flexDirection: 'row', paddingVertical: 1, paddingRight: 1, backgroundColor: Colors.WHITE },
  action: {
    width: scale(96),
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(2),
    paddingHorizontal: scale(4),
  },
});
