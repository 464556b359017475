/*
 * Draws a list of actions as a white card, one row each, with a line between rows. It decides
 * nothing about which actions apply and does not close the menu; both are up to the caller.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, type IconName, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';

/**
 * The text serves as the React key too, so no two actions in one menu may share it.
 */
export interface MenuAction {
  /** A text key. */
  text: string;
  icon: IconName;
  isRed?: boolean;
  action: () => void;
}

export const MenuActions = ({ actions }: { actions: readonly MenuAction[] }) => (
  <View role="menu" style={styles.menu}>
    {actions.map(({ text, icon, isRed, action }, place) => {
      // Red also gets a heavier weight, so the difference does not rest on colour alone.
      const color = isRed ? Colors.RED : Colors.BLACK;
      return (
        <Touchable
          key={text}
          role="menuitem"
          onPress={action}
          style={[styles.action, place > 0 && styles.line]}
        >
          <SvgIcon name={icon} size={19} color={color} />
          <Text size={15} weight={isRed ? 700 : 600} color={color}>
            {i18n.s(text)}
          </Text>
        </Touchable>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  menu: {
    width: scale(200),
    paddingVertical: verticalScale(2),
    paddingHorizontal: scale(16),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(14),
    minHeight: verticalScale(48),
  },
  line: { borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
});
