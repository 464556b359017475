/*
 * Hosts a date dialog whose content component is supplied by the caller of show.
 */
import { observableRef } from 'mobx';
import { Colors } from '~/common/colors';
import { BaseComponent } from '~/components/base';
import { Modal, ModalAnchor } from '~/components/ui';
import type { DateTimePickerWidget } from '~/stores/app';

/** The dialog of `pickDate`. */
export class DateTimePicker extends BaseComponent implements DateTimePickerWidget {
  /**
   * Holds the arguments of show as a pair, the options and the component to render; null means
   * closed.
   */
  @observableRef accessor asked: Parameters<DateTimePickerWidget['show']> | null = null;

  override async init() {
    this.stores.services.app.ui.setDateTimePickerRef(this);
  }

  show(...asked: Parameters<DateTimePickerWidget['show']>) {
    this.asked = asked;
  }

  override template() {
    if (!this.asked) return null;
    const [options, Content] = this.asked;
    // Clearing before the callback lets the callback open another picker. Escape and the content's
    // own cancel both come here.
    const cancel = () => {
      this.asked = null;
      options.onCancel?.();
    };
    // Takes the same order as cancel, for the same reason.
    const confirm = (date: Date) => {
      this.asked = null;
      options.onConfirm(date);
    };
    return (
      <Modal
        isVisible
        label={options.title}
        onEscape={cancel}
        anchor={ModalAnchor.Center}
        backdropColor={Colors.YELLOW80}
      >
        <Content {...options} onCancel={cancel} onConfirm={confirm} />
      </Modal>
    );
  }
}
