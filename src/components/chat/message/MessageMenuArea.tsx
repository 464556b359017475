/*
 * Wraps a message so that its menu can be opened in three ways: by a long press on the area,
 * through the handler that LongPressContext passes to the content, and through the props from
 * menuKeys. All three call the same function, which measures the area and then navigates to the
 * menu.
 */
import { type ComponentRef, type ReactNode, useRef } from 'react';
import { Pressable, type StyleProp, View, type ViewStyle } from 'react-native';
import { LongPressContext } from '~/components/ui/buttons/LongPressContext';
import { lightHaptic } from '~/platform/haptics';
import stores from '~/stores';
import type { Channel, ChannelMessage } from '~/stores/channels';
import { menuKeys } from './menuKeys';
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
  const area = useRef<ComponentRef<typeof View>>(null);
  // Here the content gets no handler from this component, only the same style.
  if (disabled) return <View style={style}>{children}</View>;
  // The position arrives in a callback, in window coordinates, so the haptic and the navigation
  // wait for it.
  const open = () =>
    area.current?.measureInWindow((x, y) => {
      lightHaptic();
      const address = `/overlays/chat-message-menu/${channel.id}/${message.messageId}`;
      void stores.services.navigation.post(address, { x, y });
    });
  return (
    // oxlint-disable-next-line react/refs -- read only when the menu opens
    <View ref={area} style={style} {...menuKeys(speakerOf(message), open)}>
      <Pressable accessible={false} tabIndex={-1} onLongPress={open}>
        <LongPressContext value={open}>{children}</LongPressContext>
      </Pressable>
    </View>
  );
}
