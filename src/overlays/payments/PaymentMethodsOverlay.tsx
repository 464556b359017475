/*
 * Shows the current user's payment methods as editable cards below a large header. The overlay
 * keeps no state: it passes the user's id and the permission to edit to PaymentMethodCards and
 * supplies the layout.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { PaymentMethodCards } from '~/components/payments';
import { Colors, OverlayLargeHeader, scale } from '~/components/ui';

/** Where users keep the ways in which others can pay them. */
export default class PaymentMethodsOverlay extends BaseOverlay {
  /**
   * The assertion on userId has no effect at run time, so the page relies on being opened while
   * there is a user.
   */
  override template() {
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          title={i18n.s('payment:payment_methods')}
          subtitle={i18n.s('payment:explanation')}
          borderLess
          style={styles.header}
          showBackButton
          onClose={this.close}
        />
        <ScrollView bounces={false} showsVerticalScrollIndicator={false}>
          <PaymentMethodCards
            userId={this.stores.states.user.userId!}
            allowEdit
            containerStyle={styles.cards}
          />
        </ScrollView>
      </View>
    );
  }
}

/**
 * Page and header share one colour, so no edge shows between them.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  header: { backgroundColor: Colors.LIGHTBLUE },
  cards: { gap: scale(12), padding: scale(12), paddingBottom: scale(32) },
});
