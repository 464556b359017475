import { PaymentMethod } from 'contract';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { cardStyle, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import type { PaymentMethodInfo } from '~/stores/user';

interface Props {
  info: PaymentMethodInfo;
  onPress?: () => void;
  /** The button at the end. */
  action?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

export function PaymentMethodCard({ info, onPress, action, style }: Props) {
  const { method, methodData, ui } = info;
  const isBank = method === PaymentMethod.BankTransfer;
  const hasLogo = !isBank && method !== PaymentMethod.Other;
  const content = (
    <>
      <View style={[styles.tile, !hasLogo && { backgroundColor: ui.primaryColor }]}>
        <SvgIcon name={hasLogo ? ui.icon : ui.activeIcon} size={hasLogo ? 30 : 20} />
      </View>
      <View style={styles.texts}>
        <Text type="item">{info.title}</Text>
        {isBank && methodData?.accountName ? <Text size={12}>{methodData.accountName}</Text> : null}
        <Text type="note">{info.subName}</Text>
      </View>
    </>
  );
  return (
    <View style={[cardStyle, styles.card, style]}>
      {onPress ? (
        <Touchable style={styles.content} onPress={onPress}>
          {content}
        </Touchable>
      ) : (
        <View style={styles.content}>{content}</View>
      )}
      {action}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: scale(8), padding: scale(12) },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  tile: {
    width: scale(40),
    height: scale(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(12),
  },
  texts: { flex: 1 },
});
