import { ContentAttachmentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { type ComponentType, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { scale, window } from '~/common/scaling';
import { Colors, IconButton } from '~/components/ui';
import type { Attachment } from '~/stores/content';
import type { AttachmentProps } from './attachmentCard';
import { CompetitionAttachment } from './CompetitionAttachment';
import { GroupAttachment } from './GroupAttachment';
import { MeetAttachment } from './MeetAttachment';
import { PlayerAttachment } from './PlayerAttachment';

const { Competition, Group, Meet, Player } = ContentAttachmentType;

const CARDS = new Map<ContentAttachmentType, ComponentType<AttachmentProps>>([
  [Group, GroupAttachment],
  [Meet, (props) => <MeetAttachment {...props} hideCtas />],
  [Competition, CompetitionAttachment],
  [Player, PlayerAttachment],
]);

interface Props {
  attachments: readonly Attachment[];
  style?: StyleProp<ViewStyle>;
  allowDelete?: boolean;
  /** Takes it from the list that this shows. */
  onDeleteAttachment?: (attachment: Attachment) => void;
}

/** What a post points to, side by side. Its pictures stand elsewhere. */
export const ContentAttachments = observer((props: Props) => {
  const { attachments, style, allowDelete, onDeleteAttachment } = props;
  const [viewWidth, setViewWidth] = useState<number>(window.width);
  const shown = attachments.filter(({ typeId }) => CARDS.has(typeId));
  if (!shown.length) return null;
  const isSingleItem = shown.length === 1;
  const width = isSingleItem ? viewWidth : viewWidth * 0.9;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={style}
      onLayout={({ nativeEvent }) => setViewWidth(nativeEvent.layout.width)}
    >
      {shown.map((attachment) => {
        const { reference, typeId } = attachment;
        const Card = CARDS.get(typeId)!;
        return (
          <View key={`${typeId}${reference}`} style={!isSingleItem && styles.one}>
            <Card attachment={attachment} style={{ width }} />
            {allowDelete && (
              <IconButton
                icon="ico-trash"
                label={i18n.s('common:delete')}
                color={Colors.RED}
                style={styles.delete}
                onPress={() => onDeleteAttachment?.(attachment)}
              />
            )}
          </View>
        );
      })}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  one: { marginRight: scale(8) },
  delete: { position: 'absolute', top: 0, right: 0 },
});
