/*
 * Holds the payment of one participant for one meet: it works out the fee, loads the collector and
 * the receipt, and uploads, replaces or deletes that receipt. `select` or `load` must set the meet
 * before a write, or the write does nothing. Uploads and deletions exclude each other through
 * `isBusy`, and `version` keeps a list requested before a write from overwriting its result. While
 * an upload runs, the model is also registered in a map shared by the module, so that other pages
 * can join it.
 */
import {
  countFeeSharers,
  equalShare,
  GetPlayerScopes,
  MediaStatus,
  MeetFeeType,
  MeetParticipantTag,
  MeetStatus,
  PaymentTransactionContextType,
  PaymentTransactionReferenceType,
  PaymentTransactionStatus,
} from 'contract';
import { computed, observable, observableRef, runInAction } from 'mobx';
import i18n from '~/common/i18n';
import { currencyFormat } from '~/common/utilities';
import { BaseComponentModel } from '~/components/base';
import { feeText } from '~/components/details/feeText';
import type { PickedImage } from '~/platform/photos';
import { MediaItem } from '~/stores/media/MediaItem';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { PaymentTransaction } from '~/stores/payments';
import type { Player } from '~/stores/players';

/**
 * The base64 data is required, since `submit` sends the photo within the request. The limit of 1
 * matches `onUpload`, which reads only the first image.
 */
const PICKER = { includeBase64: true, quality: 0.8, maxHeight: 800, multiple: true, selectionLimit: 1 };

/** What one player owes. A split fee is 0 while nobody shares it. */
function feePerPlayer({ feeType, feeAmount, feeCurrency, participants }: Meet): number {
  // A missing amount counts as 0, and so does any fee type other than the two handled here.
  if (feeType === MeetFeeType.PerPax) return feeAmount ?? 0;
  if (feeType !== MeetFeeType.TotalAutoSplit) return 0;
  // For example, 100 USD among 3 sharers is 33.33 each.
  return equalShare(feeAmount ?? 0, countFeeSharers(participants), feeCurrency);
}

/** By participant, while their receipt is being uploaded. A page that opens meanwhile shows it too. */
const uploading = observable.map<number, MeetPaymentModel>(undefined, { deep: false });

/**
 * Reads an observable map, so an observer that calls this redraws when the upload begins or ends.
 */
export const isUploadingReceipt = (participantId: number) => uploading.has(participantId);

/**
 * Returns the uploading model itself, so the page sees its photo and its outcome. Otherwise each
 * call creates a new model, so a caller has to keep the result instead of calling this on every
 * render.
 */
export const paymentModelOf = (participant?: MeetParticipant) =>
  uploading.get(participant?.id ?? 0) ?? new MeetPaymentModel();

/** One participant's payment for one meet: the fee, the collector and the receipt. */
export class MeetPaymentModel extends BaseComponentModel {
  /**
   * The `observableRef` fields track only which object is held, not changes within it.
   */
  @observableRef accessor meet: Meet | null = null;
  /** The participant who pays; null for the signed-in user. */
  @observable accessor referenceId: number | null = null;
  @observableRef accessor existingTransaction: PaymentTransaction | null = null;
  /**
   * Only `load` ends this; after `select` alone it stays true.
   */
  @observable accessor loading = true;
  @observableRef accessor paymentCollectorPlayer: Player | null = null;
  @observable accessor selectedPaymentMethodId: string | null = null;
  @observableRef accessor uploadingMedia: PickedImage | null = null;
  @observable accessor isDeleting = false;
  /** Incremented on every load and write, so that stale responses are dropped. */
  private version = 0;

  /**
   * The picked photo takes precedence over the stored receipt, so a replacement shows at once. It
   * is wrapped as a pending item with a local path because it has no stored media yet.
   */
  @computed get media(): MediaItem | null {
    if (!this.uploadingMedia) return this.existingTransaction?.media ?? null;
    const item = new MediaItem(this.stores.states, {});
    return Object.assign(item, { status: MediaStatus.Pending, localPath: this.uploadingMedia.uri });
  }

  get isUploading(): boolean {
    return this.uploadingMedia !== null;
  }

  /**
   * A running upload counts as proof already; if it fails, the answer depends on the old receipt
   * again.
   */
  get hasProof(): boolean {
    return this.isUploading || Boolean(this.existingTransaction?.media);
  }

  /** A confirmed payment is changed by the organizers only. */
  get canChange(): boolean {
    const own = this.meet?.userParticipant;
    const isConfirmed = this.existingTransaction?.status === PaymentTransactionStatus.Completed;
    return !isConfirmed || Boolean(own?.isHost || own?.isPaymentCollector);
  }

  get calculatedFee(): number {
    return this.meet ? feePerPlayer(this.meet) : 0;
  }

  get feeStr(): string {
    const { meet, calculatedFee } = this;
    // A fee of 0 also covers a split that nobody shares yet. `feeText` then describes the fee of
    // the meet as a whole, and the fallback is for when it has no text or there is no meet.
    if (!meet || !calculatedFee) return (meet && feeText(meet)) ?? i18n.s('payment:fee_not_stated');
    const fee = currencyFormat(meet.community?.locale, calculatedFee, meet.feeCurrency);
    if (meet.feeType !== MeetFeeType.TotalAutoSplit) return fee;
    return `${fee} (${i18n.s('payment:split_between', { num: countFeeSharers(meet.participants) })})`;
  }

  /** Until the meet starts, says that a split fee still changes, and what each pays with all spots taken. */
  get splitAdvice(): string | null {
    const { meet } = this;
    if (meet?.feeType !== MeetFeeType.TotalAutoSplit || !meet.feeAmount) return null;
    if (meet.status === MeetStatus.Cancelled || this.stores.states.app.isPast(meet.startDateTime))
      return null;
    // Can be negative when more players are approved than there are spots, hence the test for 0 or
    // less below.
    const free = meet.numPlayers - meet.approvedParticipants.length;
    if (free <= 0) return i18n.s('payment:split_advice');
    // Assumes that every newcomer pays, while those approved now may include players who don't.
    // With 12 spots, 4 approved and 2 sharing, that is 2 + 8 = 10.
    const num = countFeeSharers(meet.participants) + free;
    const share = equalShare(meet.feeAmount, num, meet.feeCurrency);
    const amount = currencyFormat(meet.community?.locale, share, meet.feeCurrency);
    return i18n.s('payment:split_advice.spots_free', { amount, num });
  }

  private get isBusy(): boolean {
    return this.isUploading || this.isDeleting;
  }

  /** Sets whose payment this is, without a request. Enough for an upload or a deletion. */
  select(meet: Meet, transaction?: PaymentTransaction | null, participantId?: number | null): void {
    runInAction(() => {
      this.meet = meet;
      // The receipt's own payer wins over the argument, and null leaves the current one in place.
      // The same goes for the receipt below: passing none does not clear it.
      this.referenceId = transaction?.referenceId ?? participantId ?? this.referenceId;
      if (transaction) this.existingTransaction = transaction;
    });
  }

  /** `select`, then loads the collector and, with `fetchOwn`, the signed-in user's receipt. */
  async load(
    meet: Meet,
    transaction?: PaymentTransaction | null,
    participantId?: number | null,
    fetchOwn = false,
  ): Promise<void> {
    // Runs before the first await, so an upload started during a slow load already goes to the
    // right participant.
    this.select(meet, transaction, participantId);
    await Promise.all([this.loadCollector(meet), fetchOwn && !transaction && this.loadOwnTransaction(meet)]);
    this.loading = false;
  }

  /** Stores the new receipt before it deletes the old one, so that a failed upload loses nothing. */
  async submit(image: PickedImage): Promise<boolean> {
    // Captured up front, because another `select` may change the fields while the requests run.
    const { meet, existingTransaction: old } = this;
    const referenceId = this.referenceId ?? meet?.userParticipant?.id;
    // Without a chosen payer the signed-in user's own spot is used; if there is none either,
    // nothing is sent.
    if (!meet || referenceId === undefined || this.isBusy) return false;
    const { transactions } = this.stores.services.payments;
    // Invalidates a list that was requested before this upload and would still name the old
    // receipt.
    this.version += 1;
    runInAction(() => {
      this.uploadingMedia = image;
      uploading.set(referenceId, this);
    });
    const receipt = { receiptFileB64: image.data, receiptFileType: image.type };
    const { model } = await transactions.upsertTransaction(
      { ...contextOf(meet), referenceId, ...receipt },
      { draft: meet.participants.find(({ id }) => id === referenceId) },
    );
    // The new receipt is no longer marked as unpaid, but the live update may take seconds.
    if (model && meet.participants.some(({ tags }) => tags.includes(MeetParticipantTag.Unpaid)))
      await this.stores.services.meets.loadMeetById(meet.id);
    // A failed upload passes here too, which releases the controls and leaves the old receipt in
    // place. Clearing the photo in the same action as the replacement keeps the old receipt from
    // flashing up in between.
    runInAction(() => {
      if (model) this.replace(meet, model);
      this.uploadingMedia = null;
      uploading.delete(referenceId);
    });
    // If the server returned the same id, the receipt was updated in place, and deleting it would
    // remove what was just stored.
    if (model && old && old.id !== model.id) await transactions.deleteTransaction(old.id);
    // A list requested while the upload was running may also be out of date, so the version moves
    // once more.
    this.version += 1;
    // Reports the upload alone; a failed deletion of the old receipt does not change the result.
    return Boolean(model);
  }

  async deleteExistingTransaction(callback?: () => void): Promise<void> {
    const { meet, existingTransaction: transaction } = this;
    if (!meet || !transaction || this.isBusy) return;
    const { navigation, payments } = this.stores.services;
    this.isDeleting = true;
    const { isSuccess } = await payments.transactions.deleteTransaction(transaction.id);
    this.version += 1;
    runInAction(() => {
      // The receipt leaves the meet only after the server has confirmed, so a failure needs no
      // rollback.
      if (isSuccess) this.replace(meet, null);
      this.isDeleting = false;
    });
    if (!isSuccess) return;
    // A meet page can be open under the meet's id or under its reference code, so both addresses
    // are tried and the first match is used. With no such page open, nothing is notified.
    const [page] = [meet.id, `by-ref/${meet.referenceCode}`].flatMap((address) =>
      navigation.getComponentsByUrlFragment(`meet-detail/${address}`),
    );
    void page?.onActive();
    callback?.();
  }

  /** Picks a photo and uploads it. The callback runs as soon as the upload has begun. */
  readonly onUpload = (callback?: () => void): void =>
    this.stores.services.app.ui.showMediaPicker(PICKER, ([image]) => {
      // Without a picked photo there is neither an upload nor a callback.
      if (!image) return;
      void this.submit(image);
      callback?.();
    });

  readonly onReplace = (): void => {
    // With no receipt there is nothing to lose, so the picker opens without a question.
    if (!this.hasProof) return this.onUpload();
    this.stores.services.app.ui.confirm({
      body: i18n.s('payment:replace_proof_msg'),
      yes: i18n.s('common:replace'),
      onConfirm: () => this.onUpload(),
    });
  };

  readonly onDelete = (callback?: () => void): void => {
    this.stores.services.app.ui.confirm({
      body: i18n.s('payment:delete_proof_msg'),
      yes: i18n.s('common:delete'),
      // The callback travels on to the deletion and runs only if that succeeds, not when the user
      // confirms.
      onConfirm: () => this.deleteExistingTransaction(callback),
    });
  };

  private async loadCollector(meet: Meet): Promise<void> {
    const userId = meet.userPaymentCollector?.referenceId;
    if (!userId) return;
    const scopes = [GetPlayerScopes.BASIC_PROFILE, GetPlayerScopes.DETAILED_PROFILE];
    await this.stores.services.players.getPlayersByUserId(userId, scopes);
    // The collector may have changed during the request.
    this.paymentCollectorPlayer = meet.userPaymentCollector?.reference ?? null;
  }

  private async loadOwnTransaction(meet: Meet): Promise<void> {
    const own = meet.userParticipant;
    if (!own) return;
    // Taking a new number also outdates earlier loads, so of two overlapping ones only the latest
    // may set the receipt.
    const version = (this.version += 1);
    const query = { ...contextOf(meet), referenceIds: [own.id] };
    const { models } = await this.stores.services.payments.transactions.getTransactions(query);
    // A failed request has no models and keeps the current receipt, while an empty list clears it.
    // Nothing is applied during a write, which sets the receipt itself.
    if (models && version === this.version && !this.isBusy) this.existingTransaction = models[0] ?? null;
  }

  private replace(meet: Meet, transaction: PaymentTransaction | null): void {
    // Both ids are filtered out, so the new receipt is not listed twice if it is already in the
    // meet's list.
    const ids = [this.existingTransaction?.id, transaction?.id];
    const others = meet.paymentTransactions.filter(({ id }) => !ids.includes(id));
    meet.paymentTransactions = transaction ? [...others, transaction] : others;
    this.existingTransaction = transaction;
  }
}

/**
 * Shared by the upload and the query, so that a receipt is looked up under the same keys it was
 * stored with.
 */
const contextOf = (meet: Meet) => ({
  contextType: PaymentTransactionContextType.Meet,
  contextId: String(meet.id),
  referenceType: PaymentTransactionReferenceType.MeetParticipant,
});
