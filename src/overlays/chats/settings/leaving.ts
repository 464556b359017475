import { ChannelType, ChannelUserRole } from 'contract';
import i18n from '~/common/i18n';
import { systemAlert } from '~/platform/system-alert';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';

const isAdmin = ({ role }: { role: ChannelUserRole }) => role === ChannelUserRole.Admin;

/** Asks, and deletes the chat for everybody. Its pages close when it is gone. */
export function deleteChat({ id }: Channel): void {
  systemAlert('', i18n.s('channels:chat_settings.warning_delete_chat'), [
    { text: i18n.s('common:cancel'), style: 'cancel' },
    {
      text: i18n.s('common:delete'),
      style: 'destructive',
      onPress: () => void stores.services.channels.channel.deleteChannel(id),
    },
  ]);
}

/** Asks, and leaves the chat. A chat must keep an admin: the only admin of a group must name another first, and an admin of two deletes the chat. */
export async function leaveChat(channel: Channel): Promise<void> {
  const { user } = stores.services.channels;
  if (!channel.users.length) await user.loadChannelUsers(channel.id);
  const { users } = channel;
  const own = users.find(({ userId }) => userId === stores.states.user.userId);
  if (!own) return stores.services.app.ui.indicateError();
  if (isAdmin(own) && users.length <= 2 && channel.type === ChannelType.None) return deleteChat(channel);
  if (isAdmin(own) && users.length > 2 && users.filter(isAdmin).length === 1)
    return systemAlert('', i18n.s('channels:chat_settings.make_admin_before_leave'));
  stores.services.app.ui.confirm({
    title: i18n.s('channels:chat_settings.leave_chat.prompt'),
    yes: i18n.s('channels:chat_settings.leave_chat'),
    onConfirm: () => user.deleteChannelUser(channel.id, own.userId),
  });
}
