import type { ReactNode } from 'react';
import { Platform, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale, window } from '~/common/scaling';
import { IconButton, Text, Touchable } from '~/components/ui';

interface Props {
  /** The card's name for screen readers: its title. */
  label: string;
  onClose: () => void;
  /** A tap outside closes it too. False where closing is an answer. */
  dismissible?: boolean;
  /** The call to action at the bottom of the card. */
  action?: { label: string; onPress: () => void };
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A centred explanatory card. */
export const PopupCard = ({
  label,
  onClose,
  dismissible = true,
  action,
  style,
  contentStyle,
  children,
}: Props) => (
  <View style={styles.page}>
    <Pressable
      accessible={false}
      tabIndex={-1}
      style={styles.ground}
      onPress={dismissible ? onClose : undefined}
    />
    <View style={styles.whole}>
      <IconButton
        icon="ico-cancel"
        size={24}
        label={i18n.s('common:close')}
        onPress={onClose}
        style={styles.cross}
      />
      <View role="alertdialog" aria-label={label} style={[styles.card, style]}>
        <View style={[styles.content, contentStyle]}>{children}</View>
        {action && (
          <Touchable style={styles.action} onPress={action.onPress}>
            <Text size={15} weight={700} align="center" color={Colors.BLUE}>
              {action.label}
            </Text>
          </Touchable>
        )}
      </View>
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center' },
  ground: { ...StyleSheet.absoluteFill, backgroundColor: Colors.YELLOW80 },
  whole: {
    alignItems: 'center',
    pointerEvents: 'box-none',
    // A browser that is turned to landscape is lower than a card.
    ...Platform.select({ web: { maxHeight: '100%', overflow: 'auto' as 'scroll' } }),
  },
  cross: { alignSelf: 'flex-end', marginRight: scale(18) },
  card: {
    width: window.width - scale(50),
    borderRadius: scale(16),
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  content: { gap: verticalScale(8), padding: scale(20) },
  action: {
    minHeight: scale(50),
    justifyContent: 'center',
    borderTopWidth: 1,
    borderTopColor: Colors.LIGHTERGRAY,
  },
});
