/*
 * Draws the supported payment methods as a scrolling row of radio chips. The choice belongs to the
 * parent: a press reports the method through onChange, and the chips look different once a new
 * value comes back.
 */
import type { PaymentMethod } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SideScroll, SvgIcon, Tappable, Text } from '~/components/ui';
import { SUPPORTED_PAYMENT_METHODS } from '~/stores/user';
import { labelOf } from '~/stores/user/paymentMethods';

interface Props {
  /**
   * If no supported entry has this method, no chip is marked.
   */
  value: PaymentMethod;
  onChange: (method: PaymentMethod) => void;
}

/** Chooses the kind of payment method. */
export const SupportedPaymentMethods = ({ value, onChange }: Props) => (
  <SideScroll style={styles.scroll}>
    <View role="radiogroup" aria-label={i18n.s('payment:payment_methods')} style={styles.row}>
      {SUPPORTED_PAYMENT_METHODS.map((entry) => {
        const isChosen = entry.method === value;
        // Always used for the label, but for the icon just when the entry has no name. A chosen
        // entry without an activeColor gets white on its primaryColor; one that is not chosen gets
        // dark grey.
        const color = isChosen ? (entry.activeColor ?? Colors.WHITE) : Colors.DARKGRAY;
        // The chosen colours come after the base style and so replace its light grey border. The
        // border's width stays the same, so a chip does not change size through its border when
        // chosen.
        return (
          <Tappable
            key={entry.method}
            role="radio"
            aria-checked={isChosen}
            style={[
              styles.chip,
              isChosen && { backgroundColor: entry.primaryColor, borderColor: entry.primaryColor },
            ]}
            onPress={() => onChange(entry.method)}
          >
            {/* Brand logos keep their own colours. */}
            <SvgIcon
              name={isChosen ? entry.activeIcon : entry.icon}
              size={26}
              color={entry.name ? undefined : color}
            />
            <Text size={11} weight={700} color={color}>
              {labelOf(entry)}
            </Text>
          </Tappable>
        );
      })}
    </View>
  </SideScroll>
);

/**
 * The strip neither grows nor shrinks, so it keeps the height of its chips within a column.
 */
const styles = StyleSheet.create({
  scroll: { flexGrow: 0, flexShrink: 0 },
  row: { flexDirection: 'row', gap: scale(8), paddingHorizontal: scale(16), paddingTop: scale(8) },
  chip: {
    minWidth: scale(82),
    alignItems: 'center',
    gap: scale(4),
    padding: scale(10),
    borderWidth: 1.5,
    borderRadius: scale(12),
    borderColor: Colors.LIGHTGRAY,
  },
});
