/*
 * Splits a message's attachments into two passes. The first maps each one to the view for its
 * type, in the order of the message; the second gathers the photos into a single grid below. Own
 * messages are aligned to the right, others to the left.
 */
import { ChannelAttachmentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { CompetitionAttachment } from '~/components/content/CompetitionAttachment';
import { GroupAttachment } from '~/components/content/GroupAttachment';
import { MeetAttachment } from '~/components/content/MeetAttachment';
import { PlayerAttachment } from '~/components/content/PlayerAttachment';
import { verticalScale } from '~/components/ui';
import type { Channel, ChannelAttachment, ChannelMessage } from '~/stores/channels';
import { GifAttachment } from './GifAttachment';
import { PhotoGrid } from './PhotoGrid';
import { StickerAttachment } from './StickerAttachment';

interface Props {
  channel: Channel;
  message: ChannelMessage;
  isOwn?: boolean;
}

/** The attachments of a message. Its photos come last, in one grid. */
export const MessageAttachments = observer(({ channel, message, isOwn = false }: Props) => {
  const { attachments } = message;
  // Returning null keeps an empty column out of the message's layout.
  if (!attachments.length) return null;
  // The photos stay in `attachments` too, where `Attachment` renders nothing for them, so they are
  // not drawn twice.
  const photos = attachments.filter(({ typeId }) => typeId === ChannelAttachmentType.Media);
  return (
    <View style={[styles.column, isOwn && styles.own]}>
      {attachments.map((attachment) => (
        <Attachment
          key={`${attachment.typeId}${attachment.reference}`}
          channel={channel}
          attachment={attachment}
        />
      ))}
      {photos.length > 0 && <PhotoGrid channel={channel} photos={photos} isOwn={isOwn} />}
    </View>
  );
});

/**
 * Picks a view by type. The player view also receives the channel, and a meet hides its buttons
 * here.
 */
function Attachment({ channel, attachment }: { channel: Channel; attachment: ChannelAttachment }) {
  switch (attachment.typeId) {
    case ChannelAttachmentType.Sticker:
      return <StickerAttachment attachment={attachment} />;
    case ChannelAttachmentType.ExternalGif:
      return <GifAttachment attachment={attachment} />;
    case ChannelAttachmentType.Group:
      return <GroupAttachment attachment={attachment} />;
    case ChannelAttachmentType.Meet:
      return <MeetAttachment attachment={attachment} hideCtas />;
    case ChannelAttachmentType.Competition:
      return <CompetitionAttachment attachment={attachment} />;
    case ChannelAttachmentType.Player:
      return <PlayerAttachment attachment={attachment} channel={channel} />;
    // Reached by photos, which the grid draws, and by types without a view of their own. A new
    // attachment type stays invisible until it gets a case above.
    default:
      return null;
  }
}

/**
 * `flex-start` lets each attachment keep its own width instead of stretching across the column.
 */
const styles = StyleSheet.create({
  column: { gap: verticalScale(4), alignItems: 'flex-start' },
  own: { alignItems: 'flex-end' },
});
