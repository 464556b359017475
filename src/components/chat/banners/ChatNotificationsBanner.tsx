import { ChannelUserNotifications } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';

/** Shown above the messages of a muted chat. */
export const ChatNotificationsBanner = observer(({ channel }: { channel: Channel }) => {
  const [isBusy, setBusy] = useState(false);
  if (!channel.user?.isMuted && !isBusy) return null;
  const turnOn = async () => {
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
    <View style={styles.banner}>
      <SvgIcon name="ico-bell-slash" size={18} />
      <Text size={13} style={styles.words}>
        {i18n.s('channels:chat_notifications_turned_off')}
      </Text>
      <Touchable disabled={isBusy} onPress={turnOn} style={styles.link}>
        <Text size={13} weight={700} color={isBusy ? Colors.DARKGRAY : Colors.BLUE}>
          {i18n.s('common:turn_on')}
        </Text>
      </Touchable>
    </View>
  );
});

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.LIGHTYELLOW,
  },
  words: { flex: 1 },
  link: { justifyContent: 'center' },
});
