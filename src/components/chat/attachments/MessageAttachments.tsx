import { ChannelAttachmentType } from 'contract';
import { observer } from 'mobx-react-lite';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { verticalScale } from '~/components/ui';
import type { Channel, ChannelAttachment, ChannelMessage } from '~/stores/channels';
import { GifAttachment } from './GifAttachment';
import { PhotoGrid } from './PhotoGrid';
import { ReferenceCard } from './ReferenceCard';
import { StickerAttachment } from './StickerAttachment';

type Shown = ComponentType<{ attachment: ChannelAttachment; channel: Channel }>;

const { Competition, ExternalGif, Group, Media, Meet, Player, Sticker } = ChannelAttachmentType;

const VIEWS = new Map<ChannelAttachmentType, Shown>([
  [Sticker, StickerAttachment],
  [ExternalGif, GifAttachment],
  [Group, ReferenceCard],
  [Meet, ReferenceCard],
  [Competition, ReferenceCard],
  [Player, ReferenceCard],
]);

interface Props {
  channel: Channel;
  message: ChannelMessage;
  isOwn?: boolean;
}

/** What a message shows beside its words. Its photos stand together at the end. */
export const MessageAttachments = observer(({ channel, message, isOwn = false }: Props) => {
  const { attachments } = message;
  if (!attachments.length) return null;
  const photos = attachments.filter(({ typeId }) => typeId === Media);
  return (
    <View style={[styles.column, isOwn && styles.own]}>
      {attachments.map((attachment) => {
        const Card = VIEWS.get(attachment.typeId);
        const key = `${attachment.typeId}${attachment.reference}`;
        return Card && <Card key={key} channel={channel} attachment={attachment} />;
      })}
      {photos.length > 0 && <PhotoGrid channel={channel} photos={photos} isOwn={isOwn} />}
    </View>
  );
});

const styles = StyleSheet.create({
  column: { gap: verticalScale(4), alignItems: 'flex-start' },
  own: { alignItems: 'flex-end' },
});
