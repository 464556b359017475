/*
 * Previews what the channel's draft message already carries, above the text field. It reads the
 * draft from the channel and draws nothing without a meet or club in it. As an observer it follows
 * changes to the draft, so the strip goes away once the button has emptied the list.
 */
import { ChannelAttachmentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { GroupAttachment } from '~/components/content/GroupAttachment';
import { MeetAttachment } from '~/components/content/MeetAttachment';
import { Colors, IconButton, scale, verticalScale } from '~/components/ui';
import type { Channel } from '~/stores/channels';

const { Group, Meet } = ChannelAttachmentType;

/** Above the field: the meet or club attached to the next message. */
export const ChatInputAttachment = observer(({ channel }: { channel: Channel }) => {
  const draft = channel.draftMessage;
  // Takes the first match, so just one card shows even if the draft holds more. The delete button
  // still clears the whole list, not this attachment alone.
  const attachment = draft?.attachments.find(({ typeId }) => typeId === Meet || typeId === Group);
  if (!draft || !attachment) return null;
  return (
    <View style={styles.strip}>
      {attachment.typeId === Meet ? (
        <MeetAttachment attachment={attachment} hideCtas style={styles.card} />
      ) : (
        <GroupAttachment attachment={attachment} style={styles.card} />
      )}
      <IconButton
        icon="ico-cancel"
        size={18}
        label={i18n.s('common:delete')}
        onPress={() => (draft.attachments = [])}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: verticalScale(8),
    paddingLeft: scale(12),
    backgroundColor: Colors.PALEBLUE,
  },
  card: { flex: 1 },
});
