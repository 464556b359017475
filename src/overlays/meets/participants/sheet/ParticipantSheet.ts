import { MeetParticipantStatus } from 'contract';
import { action, observable, observableRef, runInAction } from 'mobx';
import i18n from '~/common/i18n';
import { BaseComponentModel } from '~/components/base';
import { ownName } from '~/components/participants';
import { paymentModelOf } from '~/components/payments';
import { giveUpRole } from '~/components/players/giveUpRole';
import { failureText } from '~/stores/base/failureText';
import type { MeetParticipant } from '~/stores/meets';
import type { ParticipantValues } from '~/stores/meets/participants/participantRequest';
import type { ReservedSpot } from '../UpsertReservedSpotComponent';
import type { ParticipantsTab } from '../ParticipantsTab';
import { externalReferenceOf, givesSpotAway } from './sheetRules';

export type Role = 'isHost' | 'isCoach' | 'isReferee' | 'isPaymentCollector';
type SubType = 'details' | 'tee_time_and_caddy';

/** Long enough to see the change in the sheet. */
const CLOSE_DELAY = 300;

/** The sheet on one participant: whom it shows, its sub-pages, and the changes that it sends. */
export class ParticipantSheet extends BaseComponentModel {
  readonly tab: ParticipantsTab;
  @observable accessor visible = false;
  @observable accessor subType: SubType | null = null;
  /** What is being edited on a sub-page. */
  @observableRef accessor draft: ReservedSpot = {};
  @observable accessor isSaving = false;
  @observable accessor error: string | undefined = undefined;
  @observableRef private accessor selected: MeetParticipant | null = null;
  private closeTimer?: ReturnType<typeof setTimeout>;

  constructor(tab: ParticipantsTab) {
    super();
    this.tab = tab;
  }

  /** Undefined once the participant has left the meet. */
  get participant(): MeetParticipant | undefined {
    const id = this.selected?.id;
    return this.tab.meet.participants.find((entry) => entry.id === id);
  }

  get transaction() {
    return this.tab.meet.paymentTransactions.find(({ referenceId }) => referenceId === this.selected?.id);
  }

  @action open(participant: MeetParticipant): void {
    clearTimeout(this.closeTimer);
    this.selected = participant;
    this.subType = null;
    this.visible = true;
  }

  readonly close = (): void => {
    clearTimeout(this.closeTimer);
    this.visible = false;
  };

  /** Sub-pages start from the participant's own values. */
  @action onOpenSubOptions(subType: SubType): void {
    const { externalReference, slot, jersey } = this.participant ?? {};
    clearTimeout(this.closeTimer);
    this.draft = { ...externalReference, slot, jersey };
    this.error = undefined;
    this.subType = subType;
  }

  readonly onCloseSubOptions = (): void => {
    this.subType = null;
  };

  readonly onChangeDraft = (change: ReservedSpot): void => {
    this.draft = { ...this.draft, ...change };
  };

  /** An optimistic update: on failure the service rolls it back and shows an error. */
  onChangeParticipant(values: ParticipantValues): void {
    void this.update(values);
    this.closeSoon();
  }

  /** `tile` is the pressed one, which is busy until the server has changed the status. */
  async onChangeParticipantStatus(
    participant: MeetParticipant,
    tile: MeetParticipantStatus,
    status: MeetParticipantStatus,
  ): Promise<void> {
    if (status === MeetParticipantStatus.Approved)
      return this.closeAfter(this.tab.actions.confirm(participant));
    const move = () => this.decide(participant, `status.${tile}`, { status });
    if (!givesSpotAway(this.tab.meet, participant, status, this.tab.now)) return move();
    this.close();
    this.stores.services.app.ui.confirm({
      title: i18n.s('MeetParticipantRolesActionSheet:take_out.prompt', {
        name: ownName(participant) || i18n.s('common:player'),
      }),
      yes: i18n.s('common:remove'),
      onConfirm: move,
    });
  }

  /** Assigning a role resolves a join request: the user becomes a spectator, unless the host has just confirmed them. */
  onToggleRole(participant: MeetParticipant, role: Role): void {
    const { Approved, Requested, Spectator } = MeetParticipantStatus;
    const isBeingConfirmed = this.tab.actions.isBusy(participant, `status.${Approved}`);
    const status = participant.status === Requested && !isBeingConfirmed ? Spectator : undefined;
    const toggle = () => this.decide(participant, role, { [role]: !participant[role], status });
    if (role === 'isHost' && participant.isHost) giveUpRole(participant.referenceId, toggle, this.close);
    else void toggle();
  }

  private decide(participant: MeetParticipant, button: string, values: ParticipantValues): Promise<void> {
    return this.closeAfter(this.tab.actions.decide(participant, button, () => this.update(values)));
  }

  /** Also after a failure, but never with a form that was opened meanwhile. */
  private async closeAfter(decision: Promise<void>): Promise<void> {
    const { selected } = this;
    await decision;
    if (this.selected === selected && !this.subType) this.closeSoon();
  }

  readonly onTagsUpdated = (): void => {
    this.tab.display.onShowTagsVisibility();
    this.close();
  };

  /** Closes only on success, so that a failure keeps what was typed, and never with what was typed since. */
  readonly onSave = async (): Promise<void> => {
    const { draft, selected, subType } = this;
    this.isSaving = true;
    const response = await this.update({
      slot: draft.slot,
      jersey: draft.jersey?.trim() || null,
      externalReference: subType === 'details' ? (externalReferenceOf(draft) ?? {}) : undefined,
    });
    runInAction(() => {
      this.isSaving = false;
      if (this.selected !== selected) return;
      if (!response.isSuccess) this.error = failureText(response);
      else if (this.draft === draft) this.close();
    });
  };

  /** Opens the receipt. If there is none yet, one is picked first. */
  readonly onReceiptPress = (): void => {
    const { participant, transaction } = this;
    const { meet } = this.tab;
    if (!participant) return;
    const payment = paymentModelOf(participant);
    payment.select(meet, transaction, participant.id);
    const showReceipt = () =>
      void this.stores.services.navigation.post('/overlays/payment/methods/see-receipt', {
        transaction,
        meet,
        participant,
      });
    this.close();
    if (transaction || payment.isUploading) showReceipt();
    else payment.onUpload(showReceipt);
  };

  private update(values: ParticipantValues) {
    const change = { ...values, id: this.selected!.id };
    return this.stores.services.meets.participant.updateParticipant(this.tab.meet.id, change);
  }

  private closeSoon(): void {
    clearTimeout(this.closeTimer);
    this.closeTimer = setTimeout(this.close, CLOSE_DELAY);
  }
}

/** The props of the sheet's contents. */
export interface ContentProps {
  sheet: ParticipantSheet;
  participant: MeetParticipant;
}
