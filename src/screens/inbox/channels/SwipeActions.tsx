import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { type IconName, scale, SvgIcon, Tappable, Text, verticalScale } from '~/components/ui';

export interface SwipeAction {
  icon: IconName;
  text: string;
  color: string;
  ink: string;
  action: () => void;
}

export interface SwipeRowProps {
  /** Resets the swipe when a list recycles the view for another row. */
  id: string;
  actions: readonly SwipeAction[];
  children: ReactNode;
}

export const ACTION_WIDTH = scale(96);

interface Props {
  actions: readonly SwipeAction[];
  /** Closes the row. */
  close: () => void;
}

/** The actions beside a swiped row. They are touch-only, so the row must also offer them in a menu. */
export const SwipeActions = ({ actions, close }: Props) => (
  <View aria-hidden style={styles.actions}>
    {actions.map(({ icon, text, color, ink, action }) => (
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
);

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', flexGrow: 1 },
  action: {
    width: ACTION_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(2),
    paddingHorizontal: scale(4),
  },
});
