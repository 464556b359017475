/*
 * Renders a message's first attachment as a small square, either a photo or a sticker held still.
 * It renders nothing if the message is deleted, has no attachments or starts with another kind.
 */
import { ChannelAttachmentType } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Media, scale, Sticker } from '~/components/ui';
import type { ChannelMessage } from '~/stores/channels';

/** A thumbnail of the photo or sticker that was replied to. */
export function AnsweredPreview({ message }: { message: ChannelMessage }) {
  // Later attachments are ignored, so a photo in second place behind another kind gives no
  // thumbnail.
  const [first] = message.attachments;
  if (!first || message.deletedAt !== null) return null;
  if (first.typeId === ChannelAttachmentType.Media)
    return (
      <View style={styles.picture}>
        <Media id={first.reference} media={first.media ?? undefined} size="sm" />
      </View>
    );
  if (first.typeId !== ChannelAttachmentType.Sticker) return null;
  return <Sticker sticker={first.reference} text={first.text} autoplay={false} style={styles.sticker} />;
}

const SIZE = 36;

const styles = StyleSheet.create({
  picture: { width: scale(SIZE), height: scale(SIZE), borderRadius: scale(8), overflow: 'hidden' },
  sticker: { width: scale(SIZE), height: scale(SIZE) },
});
