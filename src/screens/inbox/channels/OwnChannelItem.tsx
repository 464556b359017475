/*
 * Wraps a chat's row with archive and mute actions. A single `actions` array feeds both the swipe
 * row and the action sheet of the long press, so the two ways offer the same choices. As an
 * observer, the row gets new labels and icons when the chat's user settings change.
 */
import { ChannelUserNotifications } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Colors } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import { ChannelItem } from './ChannelItem';
import type { SwipeAction } from './SwipeActions';
import { SwipeRow } from './SwipeRow';

interface Props {
  channel: Channel;
  /** The chat no longer fits the list's filter. */
  onDidArchive: (id: string) => void;
}

/** An inbox row that can be archived or muted, by a swipe or a long press. */
export const OwnChannelItem = observer(({ channel, onDidArchive }: Props) => {
  const { id, user } = channel;
  const { app, channels } = stores.services;
  // Without user settings the chat counts as neither archived nor muted.
  const isArchived = user?.isArchived ?? false;
  const isMuted = user?.isMuted ?? false;

  // Reports back after archiving and unarchiving alike, since both move the chat out of the list
  // it is in. If the request fails, the row stays.
  const toggleArchive = async () => {
    const response = await channels.user.updateChannelUserArchived(id, !isArchived);
    if (response.isSuccess) onDidArchive(id);
  };
  // Needs no callback, because no filter depends on muting.
  const toggleMuting = () =>
    channels.user.updateChannelUserNotifications(
      id,
      isMuted ? ChannelUserNotifications.All : ChannelUserNotifications.None,
    );

  // The icon also serves as the key in the swipe row and the sheet, so two actions must not share
  // one.
  const actions: SwipeAction[] = [
    {
      icon: isArchived ? 'ico-reset' : 'ico-box',
      text: i18n.s(isArchived ? 'common:unarchive' : 'common:archive'),
      color: Colors.PURPLE,
      ink: Colors.WHITE,
      action: () => void toggleArchive(),
    },
    {
      icon: isMuted ? 'ico-bell' : 'ico-bell-slash',
      text: i18n.s(isMuted ? 'common:unmute' : 'common:mute'),
      color: Colors.YELLOW,
      ink: Colors.BLACK,
      action: () => void toggleMuting(),
    },
  ];
  const offer = () =>
    app.ui.showActionSheet({
      title: channel.title,
      options: actions.map(({ icon, text, action }) => ({ key: icon, icon, text, action })),
    });
  return (
    <SwipeRow id={id} actions={actions}>
      <ChannelItem channel={channel} onPress={() => void channels.navigate(id)} onLongPress={offer} />
    </SwipeRow>
  );
});
