/*
 * Shows a pressable banner that leads to the payment methods overlay. It observes the user's
 * payment methods and renders nothing as soon as there is at least one, so it needs no dismissal.
 * Whether the viewer is the collector is for the caller to check.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';

/**
 * Looks up the navigation service on each press rather than when the module loads.
 */
const onPaymentMethods = () => stores.services.navigation.post('/overlays/payment/methods/list');

/** Asks a collector without a payment method to add one. */
export const PaymentCollectorTipBanner = observer(() =>
  stores.states.user.paymentMethods.length ? null : (
    <Touchable onPress={onPaymentMethods} style={styles.banner}>
      <SvgIcon name="ico-card" size={22} />
      <Text size={12} style={styles.text}>
        {i18n.s('payment:upsell.description')}
      </Text>
      <SvgIcon name="ico-arrow-right" size={14} color={Colors.DARKGRAY} />
    </Touchable>
  ),
);

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    marginHorizontal: scale(16),
    marginBottom: verticalScale(10),
    padding: scale(12),
    borderRadius: scale(12),
    backgroundColor: Colors.PALEGREEN,
  },
  text: { flex: 1 },
});
