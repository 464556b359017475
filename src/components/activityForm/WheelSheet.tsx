/*
 * Lays out a titled sheet at the bottom of the screen with optional controls, a confirm button and
 * a wheel of text rows. The parent owns the visibility and the chosen row: turning the wheel
 * reports through `onChoose`, while confirming carries no row, so the parent must keep the latest
 * one.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { safeBottomSpace } from '~/common/scaling';
import { Wheel, WheelGroup } from '~/components/dates/Wheel';
import { Colors, LinkButton, Modal, ModalAnchor, scale, Text, verticalScale } from '~/components/ui';

interface Props {
  visible: boolean;
  title: string;
  /** Rendered between the title and the confirm button. */
  controls?: ReactNode;
  rows: readonly string[];
  /**
   * `rows`, `chosen` and `onChoose` reach the wheel untouched through the rest props.
   */
  chosen: number;
  onChoose: (row: number) => void;
  /**
   * Pressing it does not close the sheet by itself; `onPress` has to do that.
   */
  confirm: { label: string; onPress: () => void };
  onClose: () => void;
}

/** A bottom sheet with one wheel. */
export const WheelSheet = ({ visible, title, controls, confirm, onClose, ...wheel }: Props) => (
  <Modal isVisible={visible} label={title} anchor={ModalAnchor.Bottom} onRequestClose={onClose}>
    <View style={styles.sheet}>
      <View style={styles.header}>
        <Text type="section" role="heading" style={styles.title}>
          {title}
        </Text>
        {controls}
        <LinkButton size={15} {...confirm} />
      </View>
      <WheelGroup>
        <Wheel label={title} {...wheel} />
      </WheelGroup>
    </View>
  </Modal>
);

/**
 * The title takes the spare width, which pushes the controls and the button to the far side.
 */
const styles = StyleSheet.create({
  sheet: {
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(16),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: scale(4), minHeight: verticalScale(54) },
  title: { flex: 1 },
});
