import type { KudoDimension, KudoReferenceType, Sport } from 'contract';
import { action, observable, observableRef } from 'mobx';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { AsyncAction } from '~/components/forms';
import { dimensionName } from '~/components/kudos/dimensionName';
import stores from '~/stores';

/** A player who may be given a kudo, and the dimensions on offer. */
export interface Candidate {
  userId: number;
  dimensions: readonly KudoDimension[];
}

interface KudoSelection {
  userId: number;
  dimension: KudoDimension;
}

interface Options {
  referenceType: KudoReferenceType;
  referenceId: number | string;
  sport(): Sport | undefined;
  /** With this many picks, finishing needs no confirmation. */
  numEligible(): number;
  onDiscard(): void;
}

/** Long enough to see the tapped pill change. */
const PICKER_CLOSE_DELAY = 300;

/** The kudos that the user is about to give in a meet or competition. Nothing can change while they are being sent. */
export class KudosDraft {
  /** At most one per user, in the order made. */
  @observableRef accessor picks: readonly KudoSelection[] = [];
  /** Stays set after the picker closes, for its exit animation. */
  @observableRef accessor candidate: Candidate | null = null;
  @observable accessor isPickerOpen = false;

  private readonly options: Options;
  private closing?: ReturnType<typeof setTimeout>;

  constructor(options: Options) {
    this.options = options;
  }

  /** On success the service closes the page. */
  readonly send = new AsyncAction(() => {
    const { referenceType, referenceId } = this.options;
    const kudos = this.picks.map(({ userId, dimension }) => ({
      user_id: userId,
      kudo_dimension_id: dimension.id,
    }));
    return stores.services.kudos.saveKudos(referenceType, referenceId, kudos);
  });

  pickOf(userId: number): KudoDimension | undefined {
    return this.picks.find((pick) => pick.userId === userId)?.dimension;
  }

  nameOf(dimension: KudoDimension | undefined): string {
    return dimensionName(this.options.sport(), dimension);
  }

  @action openPicker(candidate: Candidate): void {
    if (this.send.isBusy) return;
    this.stopClosing();
    this.candidate = candidate;
    this.isPickerOpen = true;
  }

  readonly closePicker = () => {
    this.stopClosing();
    this.isPickerOpen = false;
  };

  private stopClosing(): void {
    clearTimeout(this.closing);
    this.closing = undefined;
  }

  /** Picks the dimension, or clears it when it is the user's pick already. */
  toggle(userId: number, dimension: KudoDimension): void {
    if (this.send.isBusy) return;
    const isPicked = this.pickOf(userId)?.id === dimension.id;
    // The second press of a double tap would undo the first.
    if (isPicked && this.closing !== undefined) return;
    const others = this.picks.filter((pick) => pick.userId !== userId);
    this.picks = isPicked ? others : [...others, { userId, dimension }];
    this.stopClosing();
    this.closing = setTimeout(this.closePicker, PICKER_CLOSE_DELAY);
  }

  readonly cancel = () => {
    if (this.send.isBusy) return;
    if (!this.picks.length) return this.options.onDiscard();
    stores.services.app.ui.confirm({
      title: i18n.s('GiveKudosOverlay:alert_discard_title'),
      no: i18n.s('common:maybe_not'),
      yes: i18n.s('common:discard'),
      onConfirm: () => this.options.onDiscard(),
    });
  };

  /** Without picks this skips the activity. */
  readonly finish = () => {
    if (this.send.isBusy) return;
    if (!this.picks.length) {
      stores.services.meets.meet.skipKudos(this.options.referenceId);
      this.options.onDiscard();
    } else if (this.picks.length === this.options.numEligible()) void this.send.run();
    else
      stores.services.app.ui.prompt({
        title: this.sendQuestion,
        buttons: [
          { text: i18n.s('common:maybe_not'), textColor: Colors.DARKGRAY },
          {
            text: i18n.s('common:send'),
            textColor: Colors.BLUE,
            delay: 0,
            action: () => void this.send.run(),
          },
        ],
      });
  };

  private get sendQuestion(): string {
    if (this.picks.length > 1) return i18n.s('GiveKudosOverlay:give_multi_kudos', { num: this.picks.length });
    const { userId, dimension } = this.picks[0]!;
    return i18n.s('GiveKudosOverlay:give_one_kudos', {
      userName: stores.states.players.getByUserId(userId)?.name ?? '',
      kudoDimension: this.nameOf(dimension).toLowerCase(),
    });
  }
}
