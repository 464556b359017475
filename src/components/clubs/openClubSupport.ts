/*
 * Reuses the support channel if it is already in the state and otherwise loads it, then navigates
 * there or shows an error.
 */
import { ChannelType } from 'contract';
import stores from '~/stores';

/** Opens the club's conversation with the staff. */
export async function openClubSupport(groupId: number): Promise<void> {
  const { services, states } = stores;
  // Read before the await, since the top may change during loading.
  const { top } = states.navigation;
  const channel =
    states.channels.findChannelByReference(ChannelType.GroupBDSupport, String(groupId)) ??
    (await services.channels.loadSupportChannelByGroupId(groupId)).model;
  if (!channel) services.app.ui.indicateError();
  else await services.navigation.postFrom(top, `/overlays/chats/${channel.id}`);
}
