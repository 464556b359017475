import { ContentAttachmentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale, window } from '~/common/scaling';
import { Colors, SideScroll, SvgIcon, Touchable } from '~/components/ui';
import type { Attachment } from '~/stores/content';
import type { AttachmentProps } from './attachmentCard';
import { CompetitionAttachment } from './CompetitionAttachment';
import { GroupAttachment } from './GroupAttachment';
import { MeetAttachment } from './MeetAttachment';
import { PlayerAttachment } from './PlayerAttachment';

const { Competition, Group, Meet, Player } = ContentAttachmentType;

const CARDS = new Map<ContentAttachmentType, (props: AttachmentProps) => ReactNode>([
  [Group, (props) => <GroupAttachment {...props} />],
  [Meet, (props) => <MeetAttachment {...props} hideCtas />],
  [Competition, (props) => <CompetitionAttachment {...props} />],
  [Player, (props) => <PlayerAttachment {...props} />],
]);

interface Deleting {
  allowDelete?: boolean;
  /** Removes the attachment from the displayed list. */
  onDeleteAttachment?: (attachment: Attachment) => void;
}

interface Props extends Deleting {
  attachments: readonly Attachment[];
  style?: StyleProp<ViewStyle>;
}

/** A post's attachment cards, side by side. Photos are rendered separately. */
export const ContentAttachments = observer(({ attachments, style, ...deleting }: Props) => {
  const [viewWidth, setViewWidth] = useState<number>(window.width);
  const shown = attachments.filter(({ typeId }) => CARDS.has(typeId));
  const [first] = shown;
  if (!first) return null;
  if (shown.length === 1)
    return (
      <View style={style}>
        <AttachedCard attachment={first} width="100%" {...deleting} />
      </View>
    );
  return (
    <SideScroll
      style={style}
      contentContainerStyle={styles.strip}
      onLayout={({ nativeEvent }) => setViewWidth(nativeEvent.layout.width)}
    >
      {shown.map((attachment) => (
        <AttachedCard
          key={`${attachment.typeId}${attachment.reference}`}
          attachment={attachment}
          width={viewWidth * 0.9}
          {...deleting}
        />
      ))}
    </SideScroll>
  );
});

interface CardProps extends Deleting {
  attachment: Attachment;
  width: number | '100%';
}

const AttachedCard = ({ attachment, width, allowDelete, onDeleteAttachment }: CardProps) => {
  const style = [styles.card, { width }, allowDelete && styles.besideBin];
  return (
    <View>
      {CARDS.get(attachment.typeId)!({ attachment, style })}
      {allowDelete && (
        <Touchable
          aria-label={i18n.s('common:delete')}
          style={styles.bin}
          onPress={() => onDeleteAttachment?.(attachment)}
        >
          <SvgIcon name="ico-trash" size={18} color={Colors.RED} />
        </Touchable>
      )}
    </View>
  );
};

const BIN = 34;

const styles = StyleSheet.create({
  /** Leaves room for the card shadows, which the strip would clip. */
  strip: { gap: scale(8), paddingBottom: verticalScale(10) },
  /** Stretches every card to the height of the tallest. */
  card: { flexGrow: 1 },
  besideBin: { paddingRight: scale(BIN + 12) },
  bin: {
    position: 'absolute',
    top: scale(8),
    right: scale(8),
    width: scale(BIN),
    height: scale(BIN),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(BIN / 2),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(2)}px ${scale(8)}px rgba(10, 32, 120, 0.2)`,
  },
});
