import i18n from '~/common/i18n';
import { copyText } from '~/platform/clipboard';
import stores from '~/stores';

/** Shows what was copied, so that the payer can check it before pasting it into a bank app. */
export async function copyPaymentDetail(text: string): Promise<void> {
  const { ui } = stores.services.app;
  try {
    await copyText(text);
    ui.indicate(`${i18n.s('common:copied')}: ${text}`);
  } catch {
    ui.indicateError();
  }
}
