import { SHORTEST_PASSWORD } from 'contract';
import i18n from '~/common/i18n';
import { systemAlert } from '~/platform/system-alert';
import stores from '~/stores';

/** Asks staff for another user's new password, and passes it on if the server would accept its length. */
export function askForPassword(title: string, save: (password: string) => Promise<void>): void {
  const { ui } = stores.services.app;
  const submit = async (password: string) => {
    if (password.length < SHORTEST_PASSWORD) return systemAlert('', i18n.s('AuthOverlays:minPw'));
    ui.toggleLoader(true);
    await save(password);
    ui.toggleLoader(false);
  };
  ui.ask({
    title,
    body: i18n.s('settings:update_password.warning'),
    secure: true,
    yes: i18n.s('common:change'),
    onAnswer: submit,
  });
}
