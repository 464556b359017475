/*
 * Base for overlays that appear as a modal at the bottom. A subclass supplies the header's props
 * and the content; this class draws both in one sheet and closes it in two steps, first hiding the
 * modal and then closing the overlay.
 */
import { observable } from 'mobx';
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { safeBottomSpace } from '~/common/scaling';
import { timeout } from '~/common/utilities';
import { PlainBaseOverlay } from '~/components/base/PlainBaseOverlay';
import { Colors, Modal, ModalAnchor, scale } from '~/components/ui';
import { SheetHeader } from './SheetHeader';

/** The duration of the modal's leave transition. */
const LEAVE = 100;

/** An overlay that is a modal at the bottom of the screen, as high as its content. */
export abstract class BottomModalOverlay<Data extends object = object> extends PlainBaseOverlay<Data> {
  @observable accessor isVisible = true;
  protected showCancel = false;

  /**
   * The title is used twice: in the visible header and as the modal's label.
   */
  protected abstract get header(): ComponentProps<typeof SheetHeader>;
  protected abstract renderContent(): ReactNode;

  /**
   * The wait lets the leave transition play before the overlay goes. The promise settles after the
   * close, so a subclass can await it before it navigates.
   */
  readonly onClose = async () => {
    this.isVisible = false;
    await timeout(LEAVE);
    await this.close();
  };

  override template() {
    return (
      <Modal
        isVisible={this.isVisible}
        label={this.header.title}
        anchor={ModalAnchor.Bottom}
        showCancel={this.showCancel}
        onRequestClose={this.onClose}
      >
        <View style={styles.sheet}>
          <SheetHeader {...this.header} />
          {this.renderContent()}
        </View>
      </Modal>
    );
  }
}

const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    paddingBottom: safeBottomSpace + scale(12),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
});
