import { DenormalizedGroupScope as Scope, DUPRAccountGateType, MeetPrivacy } from 'contract';
import { action, observable } from 'mobx';
import i18n from '~/common/i18n';
import { Loader, type LoadResponse } from '~/common/loading';
import { getCurrentTimestamp } from '~/common/time';
import { BaseComponentModel } from '~/components/base';
import { PageTabs, type TabbedComponent } from '~/components/tabs';
import type { Meet } from '~/stores/meets';
import { MeetDetailModalTypes } from '../MeetDetailModalTypes';
import { ParticipantsTab } from '../participants/ParticipantsTab';
import { type MeetTab, TAB_TITLES, tabsOf } from './tabs';

export interface MeetRouteData {
  meetId?: string;
  meetRefId?: string;
  /** The access token from a private meet's link. */
  at?: string;
  /** "tee-time" asks a golfer on hold to choose another tee time. */
  popup?: string;
}

/** The popup over the page. Only one shows at a time. */
export type MeetPopup = MeetDetailModalTypes | 'maybe' | 'plus_one';

const CLUB_PARTS = [Scope.Tags, Scope.User, Scope.Integrations, Scope.Users];

/** A user who replied "maybe" is reminded while there is still time to find a replacement. */
const ASK_AGAIN = { from: 240, until: 120 };

/** The view model of the meet page, shared by its parts. */
export class MeetPage extends BaseComponentModel {
  readonly address: MeetRouteData;
  readonly tabs: PageTabs<MeetTab>;
  readonly loader: Loader<Meet> = new Loader({
    load: () => this.loadMeet(),
    cached: () => this.meet,
    isPrivate: () => this.isClosed,
  });
  /** The server has just given the user a spot. */
  @observable accessor isCelebrating = false;
  @observable accessor popup: MeetPopup | null = null;
  private hasOpened = false;
  private participants?: ParticipantsTab;

  constructor(address: MeetRouteData, overlay: TabbedComponent) {
    super();
    this.address = address;
    this.tabs = new PageTabs(overlay, {
      keys: () => (this.meet ? tabsOf(this.meet) : ['detail', 'participants', 'chat']),
      title: (tab) => i18n.s(TAB_TITLES[tab]),
      initial: () => (this.meet?.userParticipant?.isHost ? 'participants' : 'detail'),
    });
  }

  /** Shared by the tab and the page's own sheet on a participant. */
  participantsTab(meet: Meet): ParticipantsTab {
    if (this.participants?.meet !== meet) this.participants = new ParticipantsTab(this, meet);
    return this.participants;
  }

  get meet(): Meet | undefined {
    const { meets } = this.stores.states;
    const { meetId, meetRefId } = this.address;
    return meetId ? meets.getByMeetId(meetId) : meetRefId ? meets.getByMeetRef(meetRefId) : undefined;
  }

  /** Hosts manage participants on that tab, and need no RSVP footer there. */
  get hasFooter(): boolean {
    const isHost = this.meet?.userParticipant?.isHost ?? false;
    return this.tabs.active === 'detail' || (this.tabs.active === 'participants' && !isHost);
  }

  get hasRightToken(): boolean {
    const { at } = this.address;
    return Boolean(at) && at === this.meet?.accessToken;
  }

  /** The server also knows who has come by the link, so what it sends to this page is open. */
  get isClosed(): boolean {
    const { loader, meet } = this;
    if (!meet) return false;
    const isOpen = meet.hasAccess || this.hasRightToken || loader.outcome === 'loaded';
    return meet.notAuthorized || !isOpen;
  }

  /** The user sees this meet only through staff privileges. */
  get isSeenByPrivilege(): boolean {
    const { meet } = this;
    return (
      meet?.privacy === MeetPrivacy.Private &&
      this.stores.states.user.hasPrivilegedAccess &&
      !meet.userParticipant &&
      !meet.groups.some((link) => link.isForUser) &&
      !this.hasRightToken
    );
  }

  private async loadMeet(): Promise<LoadResponse<Meet>> {
    const { meetId, meetRefId = '', at } = this.address;
    const { app, meets } = this.stores.services;
    const request = meetId
      ? meets.loadMeetById(Number(meetId), true, at)
      : meets.loadMeetByRef(meetRefId, at);
    const uri = `/overlays/meet-detail/${meetId ?? `by-ref/${meetRefId}`}`;
    const response = await (at && !this.loader.outcome
      ? app.url.keepUntilAnswered(uri, at, request)
      : request);
    // A member's access to a private meet also depends on the club.
    if (this.meet && !this.meet.notAuthorized) await this.loadSurroundings(this.meet);
    if (this.meet && !this.hasOpened) this.onOpen(this.meet);
    return response;
  }

  private onOpen(meet: Meet): void {
    this.hasOpened = true;
    const { meets, notifications } = this.stores.services;
    void notifications.clearNotifications(`meet.${meet.id}`);
    const own = meet.userParticipant;
    if (!own) return;
    void meets.participant.updateParticipantLastSeen(meet.id, own.id);
    if (own.isHold && this.address.popup === 'tee-time')
      this.show(MeetDetailModalTypes.GolfUpdateTeeTimeCaddy);
    const minutes = Math.trunc((meet.startDateTime - getCurrentTimestamp()) / 60);
    const isUndecided = own.isMaybe && !own.hasRole;
    if (isUndecided && minutes > ASK_AGAIN.until && minutes <= ASK_AGAIN.from) this.show('maybe');
  }

  /** Does not wait for data that is already cached. */
  private async loadSurroundings(meet: Meet): Promise<void> {
    const { groups, meets, schedules } = this.stores.services;
    const own = meet.userParticipant;
    const groupId = meet.groups[0]?.groupId;
    if (own?.isHost || own?.isPaymentCollector) void meets.meet.loadPaymentTransactions(meet.id);
    if (meet.scheduleId) void schedules.loadSchedulesByIds([meet.scheduleId]);
    const club = groupId && groups.loadGroupById(groupId, CLUB_PARTS);
    if (!meet.groupRef) await club;
  }

  /** Updates the meet's entry in the device calendar, if it has one. */
  async followCalendar(): Promise<void> {
    const { meet } = this;
    if (!meet || this.isClosed) return;
    const { calendar } = this.stores.services.app;
    await calendar.syncMeetCalendarEvent(meet);
    await calendar.followMeet(meet);
  }

  readonly show = (popup: MeetPopup): void => {
    this.popup = popup;
  };

  /** Opens the form for a guest, unless every player needs an account that guests do not have. */
  readonly askForGuest = (): void => {
    const config = this.meet?.sportConfig;
    if (config?.duprSubmit && config.duprAccount === DUPRAccountGateType.Strict)
      this.stores.services.app.ui.prompt({ body: i18n.s('dupr:plus_one_blocked') });
    else this.show('plus_one');
  };

  readonly closePopup = (): void => {
    this.popup = null;
  };

  @action setCelebrating(isCelebrating: boolean): void {
    this.isCelebrating = isCelebrating;
  }
}
