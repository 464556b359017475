/*
 * Puts `children` in an upper card and a row of equally wide buttons in a lower one, inside a
 * modal at the bottom of the screen. It keeps no state: the caller controls `visible`, and a
 * button runs its own `onPress` without closing the sheet.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { safeBottomSpace } from '~/common/scaling';
import { Colors, Modal, ModalAnchor, scale, Text, Touchable, verticalScale } from '~/components/ui';

interface Props {
  visible: boolean;
  /**
   * Goes to the modal and is not drawn in the cards. A visible heading has to be part of
   * `children`, as in FeeRow.
   */
  label: string;
  /**
   * `text` is also the React key, so it must be unique among the buttons. A disabled button is
   * gray whatever its `color`.
   */
  buttons: readonly { text: string; color: string; onPress: () => void; disabled?: boolean }[];
  onClose: () => void;
  children: ReactNode;
}

/** A card over a yellow backdrop, with its buttons in a second card below. */
export const FloatingSheet = ({ visible, label, buttons, onClose, children }: Props) => (
  <Modal
    isVisible={visible}
    label={label}
    anchor={ModalAnchor.Bottom}
    backdropColor={Colors.YELLOW80}
    showCancel={false}
    onRequestClose={onClose}
  >
    <View style={styles.cards}>
      <View style={styles.card}>{children}</View>
      <View style={styles.buttons}>
        {buttons.map(({ text, color, onPress, disabled }, index) => (
          <Touchable
            key={text}
            disabled={disabled}
            onPress={onPress}
            style={[styles.button, index > 0 && styles.divided]}
          >
            <Text size={15} weight={700} align="center" color={disabled ? Colors.GRAY : color}>
              {text}
            </Text>
          </Touchable>
        ))}
      </View>
    </View>
  </Modal>
);

/**
 * The bottom margin adds the safe space of the screen to the usual 10.
 */
const styles = StyleSheet.create({
  cards: { gap: verticalScale(8), margin: scale(10), marginBottom: safeBottomSpace + scale(10) },
  card: { borderRadius: scale(24), backgroundColor: Colors.WHITE },
  buttons: { flexDirection: 'row', borderRadius: scale(16), backgroundColor: Colors.WHITE },
  button: { flex: 1, minHeight: scale(52), justifyContent: 'center' },
  divided: { borderLeftWidth: 1, borderLeftColor: Colors.LIGHTERGRAY },
});
