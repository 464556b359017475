import { computed, observable } from 'mobx';
import { Loader } from '~/common/loading';
import { BaseComponentModel } from '~/components/base';
import { isGuest } from '~/components/participants';
import { covers, isUploadingReceipt, MeetPaymentModel } from '~/components/payments';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { PaymentTransaction } from '~/stores/payments';
import { type Grouping, paymentSections } from './paymentSections';

export type PaymentsListItem =
  | { type: 'header'; key: string; count: number }
  | { type: 'row'; key: string; participant: MeetParticipant };

/** Who has paid for a meet: the receipts, the filters and the grouping. */
export class PaymentsManagerModel extends BaseComponentModel {
  @observable accessor grouping: Grouping = 'by_status';
  @observable accessor receiptOnly = false;
  @observable accessor notPaid = false;
  readonly collapsedKeys = observable.set<string>();
  private readonly meetId: number;

  readonly loader = new Loader<unknown>({
    load: async () => {
      const { meets } = this.stores.services;
      const meet = await meets.loadMeetById(this.meetId, false);
      return meet.isSuccess ? meets.meet.loadPaymentTransactions(this.meetId) : meet;
    },
  });

  constructor(meetId: number) {
    super();
    this.meetId = meetId;
  }

  get meet(): Meet | undefined {
    return this.stores.states.meets.getByMeetId(this.meetId);
  }

  /** The first transaction of each participant, or for a guest that of the player who has paid for them. */
  @computed get transactions(): ReadonlyMap<number, PaymentTransaction> {
    const { participants = [], paymentTransactions = [] } = this.meet ?? {};
    const all = new Map([...paymentTransactions].reverse().map((each) => [each.referenceId, each]));
    for (const guest of participants.filter(isGuest)) {
      const payer = participants.find((entry) => !isGuest(entry) && entry.referenceId === guest.referenceId);
      const paid = payer && all.get(payer.id);
      if (paid && covers(paid, payer, guest) && !all.has(guest.id)) all.set(guest.id, paid);
    }
    return all;
  }

  @computed get items(): PaymentsListItem[] {
    const { grouping, notPaid, receiptOnly } = this;
    const hasReceipt = (id: number) => this.transactions.has(id);
    const sections = paymentSections(this.meet?.participants ?? [], {
      grouping,
      notPaid,
      receiptOnly,
      hasReceipt,
    });
    return [...sections].flatMap(([key, people]): PaymentsListItem[] => [
      { type: 'header', key, count: people.length },
      ...(this.collapsedKeys.has(key) ? [] : people).map(
        (participant) => ({ type: 'row', key: String(participant.id), participant }) as const,
      ),
    ]);
  }

  onToggleSection(key: string): void {
    if (!this.collapsedKeys.delete(key)) this.collapsedKeys.add(key);
  }

  /** Opens the participant's receipt, or uploads one for them. */
  onReceiptPress(participant: MeetParticipant): void {
    const { meet } = this;
    if (!meet || isUploadingReceipt(participant.id)) return;
    const transaction = this.transactions.get(participant.id);
    if (transaction)
      return void this.stores.services.navigation.post('/overlays/payment/methods/see-receipt', {
        transaction,
        meet,
        // A guest's may be that of the player who has paid for them.
        participant: meet.participants.find(({ id }) => id === transaction.referenceId),
      });
    const upload = new MeetPaymentModel();
    upload.select(meet, null, participant.id);
    upload.onUpload();
  }
}
