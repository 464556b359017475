import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { copyPaymentDetail } from '~/components/payments';
import { Colors, LinkButton, scale, Text } from '~/components/ui';

interface Props {
  fee: number;
  feeText: string;
  note: string;
}

/** The amount and the note of the transfer, each ready to copy. */
export const TransferDetails = ({ fee, feeText, note }: Props) => (
  <View style={styles.band}>
    <Box label={i18n.s('payment:payment_fee')} value={fee ? String(fee) : null}>
      <Text size={16} weight={800}>
        {feeText}
      </Text>
    </Box>
    <View style={styles.divider} />
    <Box label={i18n.s('payment:payment_note')} value={note}>
      <Text size={12} monospace>
        {note}
      </Text>
    </Box>
  </View>
);

const Box = ({ label, value, children }: { label: string; value: string | null; children: ReactNode }) => (
  <View style={styles.box}>
    <Text type="badge" uppercase color={Colors.DARKGRAY}>
      {label}
    </Text>
    {children}
    {value !== null && (
      <View style={styles.copy}>
        <CopyLink label={label} value={value} />
      </View>
    )}
  </View>
);

export const CopyLink = ({ label, value }: { label: string; value: string }) => (
  <LinkButton
    label={i18n.s('common:copy')}
    aria-label={`${i18n.s('common:copy')}: ${label}`}
    onPress={() => copyPaymentDetail(value)}
  />
);

const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    gap: scale(12),
    paddingHorizontal: scale(16),
    paddingTop: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  divider: { width: 1, marginBottom: scale(12), backgroundColor: Colors.LIGHTERGRAY },
  box: { flex: 1, gap: scale(2) },
  copy: { marginTop: 'auto' },
});
