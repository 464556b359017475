/*
 * Turns taps on the footer's buttons into RSVP service calls, popups, tab changes or navigation.
 * The handlers are arrow fields, so views can pass them as onPress without losing this. They all
 * run through press, which drops quick repeats, closes the open popup and logs rejected promises.
 * The time of the last tap is shared by the handlers of one instance.
 */
import { Logger } from '~/common/logging';
import { BaseComponentModel } from '~/components/base';
import { MeetDetailModalTypes } from '../MeetDetailModalTypes';
import type { MeetPage } from '../page/MeetPage';

/** The footer changes on the first tap of a double tap, so the second would hit a different button. */
const DOUBLE_TAP_GUARD = 600;

/** The RSVP actions of the footer. The footer itself is derived from the meet's current state. */
export class FooterActions extends BaseComponentModel {
  private readonly page: MeetPage;
  /**
   * Lets the first tap through even when the clock still reads less than the guard.
   */
  private lastPress = -Infinity;

  constructor(page: MeetPage) {
    super();
    this.page = page;
  }

  private get meet() {
    return this.page.meet!;
  }

  private get status() {
    return this.stores.services.meets.participant.status;
  }

  get canSeeMatches(): boolean {
    return this.page.tabs.has('matches');
  }

  readonly onJoin = () =>
    this.press(() => this.status.onJoin({ id: this.meet.id }, null, { silent: true }, this.afterJoin));

  /**
   * Joining may leave the user waitlisted or awaiting approval, so the outcome is checked before
   * celebrating.
   */
  private readonly afterJoin = async () => {
    if (this.page.meet?.userParticipant?.isConfirm) this.page.setCelebrating(true);
  };

  readonly onRequestMaybe = () => this.press(() => this.status.onMaybe(this.meet.id));

  readonly onCantGo = () => this.press(() => this.status.onCantGo(this.meet.id));

  readonly onDecline = () => this.press(() => this.status.onDecline(this.meet.id));

  /**
   * A tee time is not cancelled directly: the popup opens first. It stays open because press
   * closes the previous popup before running this.
   */
  readonly onCancelRequest = () =>
    this.press(() => {
      if (this.meet.isGolfTeeTime) this.page.show(MeetDetailModalTypes.GolfCancelRequest);
      else return this.status.onCancel(this.meet.id);
    });

  readonly onPickTeeTime = () =>
    this.press(() => this.page.show(MeetDetailModalTypes.GolfUpdateTeeTimeCaddy));

  readonly onChatHosts = () => this.press(() => this.stores.services.meets.meet.onChatHosts(this.meet.id));

  readonly onShowShare = () => this.press(() => this.post(`/overlays/share/meet/${this.meet.id}`));

  readonly onGiveKudos = () =>
    this.press(() => this.post(`/overlays/street-creds/give-meet-kudos/${this.meet.id}`));

  readonly onSeeKudos = () => this.press(() => this.page.tabs.select('kudos'));

  readonly onSeeMatches = () => this.press(() => this.page.tabs.select('matches'));

  readonly onOpenRequestMoreSlot = () => this.press(() => this.page.askForGuest());

  private post(uri: string) {
    return this.stores.services.navigation.post(uri);
  }

  /**
   * Taps at 1000 and 1400 ms are 400 apart, so the second is dropped. It does not move lastPress,
   * so a tap at 1600 goes through.
   */
  private press(act: () => unknown): void {
    const now = performance.now();
    if (now - this.lastPress < DOUBLE_TAP_GUARD) return;
    this.lastPress = now;
    this.page.closePopup();
    // The services show the error to the user.
    Promise.resolve(act()).catch((error) => Logger.warn('MEET', error));
  }
}
