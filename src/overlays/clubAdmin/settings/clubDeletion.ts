/*
 * Decides whether a club may be deleted from the app, and asks the user accordingly. A permitted
 * user gets a confirmation that leads to the deletion and then to the home screen; anyone else
 * gets a prompt that can lead to the club's support conversation.
 */
import { ChannelType, MOST_MEMBERS_TO_DELETE, UserRole } from 'contract';
import i18n from '~/common/i18n';
import { openClubSupport } from '~/components/clubs/openClubSupport';
import { Colors } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';

/**
 * The limit itself still passes, a null count is taken as 0, and an admin passes at any size.
 */
export const mayDeleteClub = (members: number | null, role: UserRole | null): boolean =>
  role === UserRole.Admin || (members ?? 0) <= MOST_MEMBERS_TO_DELETE;

/**
 * Hiding the loader in finally keeps a rejected request from leaving it on screen. Navigation
 * happens only on success.
 */
async function deleteClub(id: number): Promise<void> {
  const { app, groups, navigation } = stores.services;
  app.ui.toggleLoader(true);
  const { isSuccess } = await groups.group.deleteGroup(id).finally(() => app.ui.toggleLoader(false));
  if (isSuccess) await navigation.post('/screens/home');
}

export function askToDeleteClub({ id, counts }: Group): void {
  const { services, states } = stores;
  const dismiss = i18n.s('common:dismiss');
  if (mayDeleteClub(counts.members, states.user.role))
    return services.app.ui.confirm({
      body: i18n.s('groups:group_deleted_alert_title'),
      no: dismiss,
      yes: i18n.s('common:delete'),
      onConfirm: () => deleteClub(id),
    });
  const contact = {
    text: i18n.s('common:contact'),
    textColor: Colors.BLUE,
    action: () => void openClubSupport(id),
  };
  // Without a support channel in the channel state, the prompt has only its dismiss button.
  const hasSupport = states.channels.findChannelByReference(ChannelType.GroupBDSupport, String(id));
  services.app.ui.prompt({
    body: i18n.s('groups:group_delete.contact'),
    buttons: [
      { key: 'dismiss', text: dismiss, textColor: Colors.DARKGRAY },
      ...(hasSupport ? [contact] : []),
    ],
  });
}
