import { GetPlayerScopes, MeetStatus, UserPermissions } from 'contract';
import { computed, computedStruct, observable, observableRef, reaction } from 'mobx';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { toggled } from '~/common/utilities';
import { BaseComponentModel } from '~/components/base';
import { areTeamsHidden, isLinked, isUnlinkedSpot, isWithinDayOfStart } from '~/components/participants';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { MeetDetailModalTypes } from '../MeetDetailModalTypes';
import type { MeetPage } from '../page/MeetPage';
import { hasTeeTimes, initialSort } from './confirmedList';
import { DisplayOptions } from './DisplayOptions';
import { HostOptions } from './hostOptions/HostOptions';
import { ParticipantActions } from './ParticipantActions';
import { isPastCancelled, participantSections, type SectionKey } from './sections';
import { ParticipantSheet } from './sheet/ParticipantSheet';

const { BASIC_PROFILE, COUNTS, SPORT_PROFILES } = GetPlayerScopes;

/**
 * The state of the participants tab. Cards read the meet only through the computed values here: a model is observed
 * as a whole, so a card that read the meet itself would re-render with every change to it.
 */
export class ParticipantsTab extends BaseComponentModel {
  readonly page: MeetPage;
  readonly meet: Meet;
  readonly display: DisplayOptions;
  readonly actions = new ParticipantActions(this);
  readonly sheet = new ParticipantSheet(this);
  readonly hostOptions = new HostOptions(this);
  @observableRef accessor unfolded: readonly SectionKey[] = [];
  @observable accessor isRefreshing = false;

  constructor(page: MeetPage, meet: Meet) {
    super();
    this.page = page;
    this.meet = meet;
    this.display = new DisplayOptions(meet);
    this.sortForMeet();
  }

  /** Teams may have been made since the page was opened. An order that the viewer chose stays. */
  readonly sortForMeet = (): void => {
    if (!this.display.isSorted) this.display.sortType = initialSort(this.meet, this.now);
  };

  /** The exact time, which observers read again whenever the app's clock ticks. */
  get now(): number {
    void this.stores.states.app.currentTimestamp;
    return getCurrentTimestamp();
  }

  @computed get sections() {
    return participantSections(this.meet, this.display.sortType, this.unfolded);
  }

  @computed get sport() {
    return this.meet.sport;
  }

  @computed get startDateTime(): number {
    return this.meet.startDateTime;
  }

  @computed get isGolf(): boolean {
    return hasTeeTimes(this.meet);
  }

  @computed get isHost(): boolean {
    return this.meet.userParticipant?.isHost ?? false;
  }

  @computed get isCancelled(): boolean {
    return this.meet.status === MeetStatus.Cancelled;
  }

  @computed get isPastCancelled(): boolean {
    return isPastCancelled(this.meet);
  }

  @computed get areTeamsHidden(): boolean {
    return areTeamsHidden(this.meet, this.now);
  }

  @computed get canReserve(): boolean {
    return this.isHost && !this.isCancelled && isWithinDayOfStart(this.meet, this.now);
  }

  /** Which list a press on an open place opens for this viewer. */
  @computed get emptyCellOptions(): 'empty-slot' | 'request-plus-one' | null {
    if (this.canReserve) return 'empty-slot';
    const { allowPlusOne, userParticipant } = this.meet;
    return allowPlusOne && userParticipant?.isConfirm && !this.isPastCancelled ? 'request-plus-one' : null;
  }

  /** The ids of the participants who have uploaded a receipt. */
  @computedStruct get receiptIds(): ReadonlySet<number> {
    return new Set(this.meet.paymentTransactions.map(({ referenceId }) => referenceId));
  }

  /** The names of the shown club tags by user id, in the club's order. */
  @computedStruct get clubTagNames(): ReadonlyMap<number, readonly string[]> {
    const names = new Map<number, string[]>();
    for (const { groupTagId, tag, userIds } of this.meet.groupRef?.tags ?? [])
      if (this.display.clubTagsVisibility.includes(groupTagId))
        for (const userId of userIds) names.set(userId, [...(names.get(userId) ?? []), tag]);
    return names;
  }

  /** Loads the profile of everybody who is in the meet or joins it later. Returns a disposer. */
  loadPlayers(): () => void {
    return reaction(
      () => new Set(this.meet.participants.flatMap(({ referenceId }) => referenceId ?? [])),
      (userIds, before) => {
        const added = [...userIds].filter((id) => !before?.has(id));
        const scopes = [BASIC_PROFILE, SPORT_PROFILES, COUNTS];
        if (added.length) void this.stores.services.players.getPlayersByUserIdsSync(added, scopes);
      },
      { fireImmediately: true },
    );
  }

  /** Hosts and the collector manage people; for everybody else a player's card leads to the profile. */
  onPressParticipant(participant: MeetParticipant): void {
    const { userParticipant: own } = this.meet;
    const canSwap = this.stores.states.user.permissions.includes(UserPermissions.AddFromCommunity);
    const isOwnBooking = participant === own && (own.isConfirm || own.isHold);
    if (canSwap && !this.isHost && isUnlinkedSpot(participant)) this.onZumaroMenu(participant);
    else if (this.isHost || own?.isPaymentCollector || !isLinked(participant)) this.sheet.open(participant);
    else if (isOwnBooking && this.isGolf && !this.isPastCancelled)
      this.page.show(MeetDetailModalTypes.GolfUpdateTeeTimeCaddy);
    else this.onShowProfile(participant);
  }

  onShowProfile({ referenceId }: MeetParticipant): void {
    void this.stores.services.navigation.post(`/overlays/players/${referenceId}`);
  }

  onToggleSection(key: SectionKey): void {
    this.unfolded = toggled(this.unfolded, key);
  }

  readonly onShowShare = (): void => {
    void this.stores.services.navigation.post(`/overlays/share/meet/${this.meet.id}`);
  };

  /** Only hosts can invite people. Others share the link. */
  readonly onInviteFriend = (): void => {
    if (!this.isHost) return this.onShowShare();
    void this.stores.services.navigation.post(`/overlays/invite-friends/meets/${this.meet.id}`);
  };

  readonly onRefreshMeet = async (): Promise<void> => {
    this.isRefreshing = true;
    await this.page.loader.load();
    this.isRefreshing = false;
  };

  /** Staff can give a reserved spot to any player of the community. */
  private onZumaroMenu(spot: MeetParticipant): void {
    const { app, meets, navigation } = this.stores.services;
    const swap = () =>
      navigation.post('/overlays/add-from-community', {
        communityId: this.meet.communityId,
        action: 'swap',
        caption: i18n.s('common:swapping'),
        onSelect: (userId: number) => meets.participant.swapParticipant(this.meet.id, spot.id, userId),
      });
    app.ui.showActionSheet({
      title: i18n.s('MeetDetailParticipantsComponent:staff_menu'),
      options: [{ key: 'swap', text: i18n.s('MeetDetailParticipantsComponent:swap_reserve'), action: swap }],
    });
  }
}
