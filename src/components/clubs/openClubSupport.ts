import { ChannelType } from 'contract';
import stores from '~/stores';

/** Opens the club's conversation with the staff. */
export async function openClubSupport(groupId: number): Promise<void> {
  const { services, states } = stores;
  const channel =
    states.channels.findChannelByReference(ChannelType.GroupBDSupport, String(groupId)) ??
    (await services.channels.loadSupportChannelByGroupId(groupId)).model;
  if (channel) await services.navigation.post(`/overlays/chats/${channel.id}`);
  else services.app.ui.indicateError();
}
