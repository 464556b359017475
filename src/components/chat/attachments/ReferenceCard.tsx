/*
 * Shows the name of the shared item on a white card, and renders again when an observable name
 * changes.
 */
import { ChannelAttachmentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { ChannelAttachment } from '~/stores/channels';

/** A player, club, meet or competition that somebody shares. */
export const ReferenceCard = observer(({ attachment }: { attachment: ChannelAttachment }) => {
  const { typeId, reference, referenceModel } = attachment;
  // The fallback covers a missing model as well as a model without a name. An empty name is kept,
  // because `??` replaces only null and undefined.
  const name = referenceModel?.name ?? i18n.s('common:not_available.short');
  return (
    <Touchable style={styles.card}>
      <Text type="item">{name}</Text>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  card: { padding: scale(12), borderRadius: scale(16), backgroundColor: Colors.WHITE },
});
