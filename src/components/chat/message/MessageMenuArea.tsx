import type { ReactNode } from 'react';
import { Pressable, type StyleProp, View, type ViewStyle } from 'react-native';
import { lightHaptic } from '~/platform/haptics';
import stores from '~/stores';
import type { Channel, ChannelMessage } from '~/stores/channels';
import { type MenuEvent, menuKeys } from './menuKeys';
import { speakerOf } from './systemEvents';

interface Props {
  channel: Channel;
  message: ChannelMessage;
  disabled: boolean;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A long press opens the message's menu at the message's position. */
export function MessageMenuArea({ channel, message, disabled, style, children }: Props) {
  if (disabled) return <View style={style}>{children}</View>;
  const open = ({ currentTarget }: MenuEvent) =>
    currentTarget.measureInWindow((x, y) => {
      lightHaptic();
      const address = `/overlays/chat-message-menu/${channel.id}/${message.messageId}`;
      void stores.services.navigation.post(address, { x, y });
    });
  return (
    <View style={style} {...menuKeys(speakerOf(message), open)}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        onLongPress={(event) => open(event as unknown as MenuEvent)}
      >
        {children}
      </Pressable>
    </View>
  );
}
