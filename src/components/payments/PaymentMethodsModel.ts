import { observable } from 'mobx';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseComponentModel } from '~/components/base';
import { links } from '~/platform/links';
import type { PaymentMethodInfo } from '~/stores/user';

/** One user's payment methods, and what their owner or a payer can do with them. */
export class PaymentMethodsModel extends BaseComponentModel {
  readonly deletingIds = observable.set<string>();
  /** Keeps a deleted method hidden even when the reload after the deletion fails. */
  readonly deletedIds = observable.set<string>();
  readonly loader: Loader<PaymentMethodInfo[]>;

  constructor(userId: number) {
    super();
    this.loader = new Loader({
      load: () => this.stores.services.payments.methods.getUserPaymentMethod(userId),
    });
  }

  /** Opens the form, for a new method without `info`. */
  edit(info?: PaymentMethodInfo): void {
    void this.stores.services.navigation.post('/overlays/payment/methods/add', { info }, this.loader.load);
  }

  confirmDelete(id: string): void {
    this.stores.services.app.ui.confirm({
      body: i18n.s('payment:delete_payment_method_msg'),
      yes: i18n.s('common:delete'),
      onConfirm: () => this.delete(id),
    });
  }

  /** Reminds the payer of the receipt before they leave the app. */
  confirmOpen({ title }: PaymentMethodInfo, link: string): void {
    const { ui } = this.stores.services.app;
    ui.prompt({
      title: i18n.s('payment:upload_receipt'),
      body: i18n.s('payment:upload.reminder'),
      buttons: [
        { key: 'cancel', text: i18n.s('common:cancel'), textColor: Colors.DARKGRAY },
        {
          key: 'open',
          text: `${i18n.s('common:open')} ${title}`,
          textColor: Colors.BLUE,
          action: () => void links.open(link).catch(() => ui.indicateError()),
        },
      ],
    });
  }

  private async delete(id: string): Promise<void> {
    const { services, states } = this.stores;
    this.deletingIds.add(id);
    const { isSuccess } = await services.payments.methods.deleteMethod(id);
    this.deletingIds.delete(id);
    if (isSuccess) {
      this.deletedIds.add(id);
      states.user.paymentMethods = states.user.paymentMethods.filter((method) => method.id !== id);
    }
    await this.loader.load();
  }
}
