import i18n from '~/common/i18n';
import stores from '~/stores';

/**
 * Takes away a role that only others can give back. If it is the user's own, it asks first, which needs an open sheet
 * to close: iOS shows one dialog at a time.
 */
export function giveUpRole(userId: number | null, giveUp: () => unknown, closeSheet?: () => void): void {
  const { services, states } = stores;
  if (userId !== states.user.userId) return void giveUp();
  closeSheet?.();
  services.app.ui.confirm({
    title: i18n.s('common:give_up_role.prompt'),
    yes: i18n.s('common:give_up_role'),
    onConfirm: giveUp,
  });
}
