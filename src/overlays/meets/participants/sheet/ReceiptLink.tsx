import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import type { ParticipantSheet } from './ParticipantSheet';

/** Shows the participant's receipt, or uploads one for them. */
export const ReceiptLink = observer(
  ({ sheet: { transaction, onReceiptPress } }: { sheet: ParticipantSheet }) => (
    <Touchable onPress={onReceiptPress} style={styles.link}>
      <SvgIcon
        name={transaction ? 'ico-receipt' : 'ico-plus'}
        size={16}
        color={transaction ? Colors.GREEN : Colors.BLUE}
      />
      <Text size={14} weight={700} color={transaction ? Colors.BLACK : Colors.BLUE}>
        {i18n.s(`payment:payment_manager.${transaction ? 'see_receipt' : 'upload_receipt'}.full`)}
      </Text>
    </Touchable>
  ),
);

const styles = StyleSheet.create({
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(8),
    minHeight: scale(48),
  },
});
