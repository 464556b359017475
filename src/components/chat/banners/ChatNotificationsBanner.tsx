/*
 * Offers to unmute the chat and reports success; the banner goes away when the user is no longer
 * muted and no request is running.
 */
import { ChannelUserNotifications } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import i18n from '~/common/i18n';
import { LinkButton, Notice } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';

/** Shown above the messages of a muted chat. */
export const ChatNotificationsBanner = observer(({ channel }: { channel: Channel }) => {
  const [isBusy, setBusy] = useState(false);
  // `isBusy` keeps the banner in place if the mute is lifted before the response has been handled.
  if (!channel.user?.isMuted && !isBusy) return null;
  const turnOn = async () => {
    // Disables the button, so a second tap cannot send another request.
    setBusy(true);
    const { app, channels } = stores.services;
    const response = await channels.user.updateChannelUserNotifications(
      channel.id,
      ChannelUserNotifications.All,
    );
    setBusy(false);
    if (response.isSuccess) app.ui.indicate(i18n.s('channels:chat_notifications_turned_on'));
  };
  return (
    <Notice icon="ico-bell-slash" text={i18n.s('channels:chat_notifications_turned_off')}>
      <LinkButton label={i18n.s('common:turn_on')} disabled={isBusy} onPress={turnOn} />
    </Notice>
  );
});
