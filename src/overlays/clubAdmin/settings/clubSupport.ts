/*
 * Holds the rule for who may delete a club, the dialogs that follow from it, and the way into the
 * club's support conversation. Deletion starts at askToDeleteClub, which either confirms and
 * deletes or offers the conversation instead.
 */
import { ChannelType, UserRole } from 'contract';
import i18n from '~/common/i18n';
import { Colors } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';

/** A club with more members can be deleted only by staff. */
const MOST_MEMBERS_TO_DELETE = 50;

/**
 * With 50 members anyone passes, with 51 only an admin does. A null count is taken as 0 and
 * passes.
 */
export const mayDeleteClub = (members: number | null, role: UserRole | null): boolean =>
  role === UserRole.Admin || (members ?? 0) <= MOST_MEMBERS_TO_DELETE;

/** Opens the club's conversation with the staff. */
export async function openClubSupport(groupId: number): Promise<void> {
  const { services, states } = stores;
  // The channel state is searched first, and the server is asked only when nothing is found there.
  // If that brings no model either, the user sees an error.
  const channel =
    states.channels.findChannelByReference(ChannelType.GroupBDSupport, String(groupId)) ??
    (await services.channels.loadSupportChannelByGroupId(groupId)).model;
  if (channel) await services.navigation.post(`/overlays/chats/${channel.id}`);
  else services.app.ui.indicateError();
}

/**
 * The loader goes away whether the request resolves or rejects; the home screen opens only on
 * success.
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
  // Decides whether the prompt has a contact button. This looks only at channels already in the
  // state and sends no request.
  const hasSupport = states.channels.findChannelByReference(ChannelType.GroupBDSupport, String(id));
  services.app.ui.prompt({
    body: i18n.s('groups:group_delete.contact'),
    buttons: [
      { key: 'dismiss', text: dismiss, textColor: Colors.DARKGRAY },
      ...(hasSupport ? [contact] : []),
    ],
  });
}
