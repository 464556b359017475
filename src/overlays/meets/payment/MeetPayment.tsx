import { MeetStatus } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { currencyFormat } from '~/common/utilities';
import { BaseComponent } from '~/components/base';
import { Fact } from '~/components/details/Fact';
import { displayName, isGuest } from '~/components/participants';
import { owedByUser, owesNothing, PaymentMethodCards, paymentModelOf } from '~/components/payments';
import { Button, Colors, Footer, scale, Text, Tick, verticalScale } from '~/components/ui';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { CollectorStrip } from './CollectorStrip';
import { ProofOfPayment } from './ProofOfPayment';
import { CopyLink, TransferDetails } from './TransferDetails';
import { transferNote } from './transferNote';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/** What the user owes in all, if that includes guests or is left beside a receipt. The fee is shown per player. */
function leftToPay(
  meet: Meet,
  owed: readonly MeetParticipant[],
  amount: number,
  hasProof: boolean,
): string | null {
  if (!amount || !owed.some((entry) => hasProof || isGuest(entry))) return null;
  return i18n.s('payment:left_to_pay', {
    amount: currencyFormat(meet.community?.locale, amount, meet.feeCurrency),
    names: owed.map((entry) => displayName(meet, entry)).join(', '),
  });
}

/** The payment tab: whom to pay, how much and how, and the payer's receipt. The collector sees how they are paid. */
export class MeetPayment extends BaseComponent<Props> {
  private readonly model = paymentModelOf(this.props.meet.userParticipant);
  private stopVisits?: () => void;

  override async init() {
    const { meet } = this.props;
    // The cached meet may already include the receipt, which then shows before the response.
    const held = meet.paymentTransactions.find(({ referenceId }) => referenceId === meet.userParticipant?.id);
    this.model.select(meet, held);
    this.stopVisits = this.onVisit(() => this.model.load(this.props.meet, null, null, true));
  }

  private readonly onVisit = (load: () => unknown) => this.props.page.tabs.onVisit('payment', load);

  override async destroy() {
    this.stopVisits?.();
  }

  override template({ meet }: Props) {
    const { model } = this;
    const { name, userId } = this.stores.states.user;
    const collector = meet.userPaymentCollector;
    const isCollector = collector?.referenceId === userId;
    const isPaid = !isCollector && owesNothing(meet, model.existingTransaction);
    const isCancelled = meet.status === MeetStatus.Cancelled;
    const owes = !isCollector && !isPaid && !isCancelled;
    const hasSpot = isCollector || meet.userParticipant?.isConfirm;
    const advice = hasSpot ? model.splitAdvice : i18n.s('payment:no_spot');
    const note = transferNote(meet, name);
    const owed = owes ? owedByUser(meet, model.existingTransaction) : [];
    const amount = Number((model.calculatedFee * Math.max(1, owed.length)).toFixed(2));
    const total = model.isUploading ? null : leftToPay(meet, owed, amount, model.hasProof);
    const transfer = { note, amount, currency: meet.feeCurrency ?? '' };
    return (
      <View style={styles.page}>
        <ScrollView contentContainerStyle={styles.content}>
          {collector && <CollectorStrip collector={collector} />}
          {isCollector && (
            <Fact
              icon="ico-card"
              text={model.feeStr}
              note={model.calculatedFee ? i18n.s('payment:fee_per_person') : null}
            />
          )}
          {isPaid && !isCancelled && <Fact mark={<Tick size={24} />} text={i18n.s('payment:settled')} />}
          {owes && !model.media && (
            <TransferDetails fee={total ? 0 : model.calculatedFee} feeText={model.feeStr} note={note} />
          )}
          {total && (
            <Fact icon="ico-card" text={total} action={<CopyLink label={total} value={String(amount)} />} />
          )}
          {advice && (isCollector || (owes && !model.media)) && (
            <Text type="note" style={styles.advice}>
              {advice}
            </Text>
          )}
          {collector?.referenceId && (owes || isCollector) ? (
            <>
              <Text type="section" role="heading" style={styles.heading}>
                {i18n.s(isCollector ? 'payment:payment_methods' : 'payment:payment_methods.of_payee')}
              </Text>
              <PaymentMethodCards
                userId={collector.referenceId}
                allowEdit={isCollector}
                transaction={isCollector ? undefined : transfer}
                itemContainerStyle={styles.method}
                onVisit={this.onVisit}
              />
            </>
          ) : null}
          <ProofOfPayment model={model} />
        </ScrollView>
        {owes && !model.hasProof && (
          <Footer style={styles.footer}>
            <Text type="note" align="center">
              {i18n.s('payment:upload.reminder')}
            </Text>
            <Button
              iconLeft="ico-camera"
              label={i18n.s('payment:upload_receipt')}
              // Until the stored receipt is known, an upload could not replace it.
              isBusy={model.loading}
              onPress={() => model.onUpload()}
            />
          </Footer>
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { paddingBottom: verticalScale(32) },
  advice: { paddingVertical: verticalScale(8), paddingHorizontal: scale(16) },
  heading: { marginTop: verticalScale(12), paddingHorizontal: scale(16) },
  method: {
    paddingHorizontal: scale(16),
    borderRadius: 0,
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
    boxShadow: 'none',
  },
  footer: { gap: verticalScale(8) },
});
