/*
 * Keeps which award the sheet is about, which recipient is selected and which tab is open. Only
 * ids are stored; the award and the recipient are looked up in the competition at each read, so
 * deletions and departures take effect at once. A row calls activate, the sheet then changes tab
 * and recipientId, and nothing is written until save runs.
 */
import { AwardRecipientType } from 'contract';
import { action, observable } from 'mobx';
import i18n from '~/common/i18n';
import { BaseComponentModel } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { systemAlert } from '~/platform/system-alert';
import type { Award } from '~/stores/awards';
import type { Competition } from '~/stores/competitions';
import { findRecipient, type Recipient, type RecipientTab } from './recipients';
import { writeAward } from './writeAward';

/** The state of the sheet in which an organiser gives a custom award. */
export class RecipientChoice extends BaseComponentModel {
  readonly competition: Competition;
  @observable accessor tab: RecipientTab = 'players';
  @observable accessor recipientId: string | null = null;
  @observable private accessor awardId: string | null = null;
  @observable private accessor isOpen = false;

  /**
   * The competition must be set first, because tabs reads it. Team competitions start on 'teams',
   * single-player ones on 'players'.
   */
  constructor(competition: Competition) {
    super();
    this.competition = competition;
    this.tab = this.tabs[0]!;
  }

  get tabs(): RecipientTab[] {
    return this.competition.isSinglePlayer ? ['players', 'staff'] : ['teams', 'players', 'staff'];
  }

  get award(): Award | undefined {
    return this.competition.awards.find(({ id }) => id === this.awardId);
  }

  get recipient(): Recipient | undefined {
    return findRecipient(this.competition, this.recipientId);
  }

  /** Turns false by itself when the award is deleted. */
  get isVisible(): boolean {
    return this.isOpen && Boolean(this.award) && this.competition.isUserAdmin;
  }

  /**
   * Takes the id from the resolved recipient, not from the award: a single player's team id
   * becomes the player's id, which is the one the grid compares. Staff open under 'players', where
   * they are listed too. Without a recipient the last tab stays.
   */
  @action activate(award: Award): void {
    const recipient = findRecipient(this.competition, award.recipientId);
    this.awardId = award.id;
    this.recipientId = recipient?.id ?? null;
    if (recipient) this.tab = recipient.type === AwardRecipientType.CompetitionTeam ? 'teams' : 'players';
    this.isOpen = true;
  }

  readonly close = (): void => {
    this.isOpen = false;
  };

  /**
   * The sheet stays open after a failure. It also stays open if another award was activated during
   * the write, since closing would then dismiss the wrong one.
   */
  readonly save = new AsyncAction(async () => {
    const { award, competition, recipient } = this;
    if (!award || !recipient) return;
    const changes = { recipient_type: recipient.type, recipient_id: recipient.id };
    const { isSuccess } = await writeAward(competition.id, award, changes);
    if (isSuccess && this.awardId === award.id) this.close();
  });

  /**
   * Closing leaves awardId in place, so the path can still use it.
   */
  readonly edit = (): void => {
    this.close();
    void this.stores.services.navigation.post(
      `/overlays/competitions/upsert-competition-custom-award/${this.competition.id}/${this.awardId}`,
    );
  };

  /**
   * The award is captured before the alert, so confirming deletes the one that was asked about.
   */
  readonly remove = (): void => {
    const { awards } = this.stores.services;
    const { award, competition } = this;
    if (!award) return;
    systemAlert(i18n.s('CompetitionResultsPane:delete_award_warning'), '', [
      { text: i18n.s('common:cancel'), style: 'cancel' },
      {
        text: i18n.s('common:delete'),
        style: 'destructive',
        onPress: () => void awards.deleteAward(competition.id, award.id),
      },
    ]);
  };
}
