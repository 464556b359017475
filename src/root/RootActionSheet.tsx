/*
 * Shows a list of choices from the bottom layer of widgets and runs the chosen one after the sheet
 * has gone. The show method wraps each option so that choosing it hides the sheet first, then
 * starts its action on a timer.
 */
import { observable, observableRef, runInAction } from 'mobx';
import { Keyboard } from 'react-native';
import { generateUUID } from '~/common/utilities';
import { BaseComponent } from '~/components/base';
import { ActionSheet } from '~/components/ui';
import type { ActionSheetOption, ActionSheetOptions, ActionSheetWidget } from '~/stores/app';

/** Lets the sheet close before the next page or sheet opens. */
const LEAVE_TIME = 500;

/** The app-wide action sheet. Closing it without a choice does nothing. */
export class RootActionSheet extends BaseComponent implements ActionSheetWidget {
  /**
   * Kept apart from the offer, so the title and options remain in place while the sheet closes.
   */
  @observable accessor active = false;
  @observableRef accessor offer: ActionSheetOptions = { title: '', options: [] };

  override async init() {
    this.stores.services.app.ui.setActionSheetRef(this);
  }

  show({ title = '', options = [] }: ActionSheetOptions) {
    Keyboard.dismiss();
    runInAction(() => {
      this.offer = { title, options: options.map((option) => this.closingFirst(option)) };
      this.active = true;
    });
  }

  /**
   * An omitted delay becomes 500 ms, while an explicit 0 stays 0.
   */
  private closingFirst({ key, action, delay = LEAVE_TIME, ...look }: ActionSheetOption): ActionSheetOption {
    return {
      ...look,
      key: key || look.text || generateUUID(),
      action: () => {
        this.hide();
        if (action) setTimeout(action, delay);
      },
    };
  }

  readonly hide = () => void (this.active = false);

  override template() {
    return <ActionSheet {...this.offer} visible={this.active} onClose={this.hide} />;
  }
}
