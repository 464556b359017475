/*
 * Wraps the contents of a picker in a modal, with a close button above the card at its right edge.
 * It holds no state, so the parent controls it through visible.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, window } from '~/common/scaling';
import { IconButton, Modal } from '~/components/ui';

interface Props {
  visible: boolean;
  label: string;
  /**
   * Called by the cross and by the modal's own close request; the card stays until the parent
   * turns visible off.
   */
  onClose: () => void;
  children: ReactNode;
}

/** A card in the middle of the page, for one choice. */
export const PickerCard = ({ visible, label, onClose, children }: Props) => (
  <Modal
    isVisible={visible}
    label={label}
    backdropColor={Colors.YELLOW80}
    showCancel={false}
    onRequestClose={onClose}
  >
    <IconButton
      icon="ico-cancel"
      size={24}
      label={i18n.s('common:close')}
      onPress={onClose}
      style={styles.cross}
    />
    <View style={styles.card}>{children}</View>
  </Modal>
);

/**
 * The card takes at most 80% of the window height, such as 640 of 800, and clips its contents to
 * the rounded corners.
 */
const styles = StyleSheet.create({
  cross: { alignSelf: 'flex-end', marginRight: scale(12) },
  card: {
    flexShrink: 1,
    maxHeight: window.height * 0.8,
    marginHorizontal: scale(16),
    overflow: 'hidden',
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
});
