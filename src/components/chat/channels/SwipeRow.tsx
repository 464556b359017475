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
  /** Whose row it is: lists hand a view on to the next one. */
  id: string;
  actions: readonly SwipeAction[];
  children: ReactNode;
}

/** A row that can be drawn to the left, off its actions. Only fingers find them: whoever holds it has a menu for others. */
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
  /** A row may end at a part of a point, and nothing of them may shine through there. */
  actions: { flexDirection: 'row', paddingVertical: 1, backgroundColor: Colors.WHITE },
  action: {
    width: scale(96),
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(2),
    paddingHorizontal: scale(4),
  },
});
