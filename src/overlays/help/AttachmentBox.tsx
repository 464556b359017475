/*
 * Chooses a preview by the kind of attachment: a meet card, a compact post, or a plain box with a
 * name. The checks run in that order, and the box catches whatever the first two did not take.
 */
import { FeedbackAttachmentType } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { LiteContentPost } from '~/components/content/LiteContentPost';
import { MeetAttachment } from '~/components/content/MeetAttachment';
import { Text } from '~/components/ui';
import { Content } from '~/stores/content';
import type { Attachment } from './feedbackText';

/**
 * The map is partial because other types can reach the box as well. They show the name without a
 * second line.
 */
const KINDS: Partial<Record<FeedbackAttachmentType, string>> = {
  [FeedbackAttachmentType.Player]: 'common:player',
  [FeedbackAttachmentType.Club]: 'common:club',
};

/** A preview of the meet, post, club or player that the feedback is about. */
export const AttachmentBox = ({
  attachment: { type, name, referenceId, data },
}: {
  attachment: Attachment;
}) => {
  if (type === FeedbackAttachmentType.Meet)
    return <MeetAttachment hideCtas attachment={{ reference: String(referenceId) }} style={styles.meet} />;
  // A post is recognised by its data and not by its type, so an attachment without a Content
  // instance falls through to the box.
  if (data instanceof Content) return <LiteContentPost data={data} shouldShowDiscuss={false} />;
  const kind = KINDS[type];
  return (
    <View style={styles.box}>
      <Text type="item">{name}</Text>
      {kind && <Text type="note">{i18n.s(kind)}</Text>}
    </View>
  );
};

const styles = StyleSheet.create({
  meet: { width: 'auto' },
  box: { padding: scale(12), borderRadius: scale(12), backgroundColor: Colors.LIGHTBLUE },
});
