import { runInAction } from 'mobx';
import { Network } from '~/common/device';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { asyncTime } from '~/common/timings';
import { matchesWholeSegment } from '~/common/utilities';
import { type AppPhase, appState } from '~/platform/app-state';
import { preferredLocales } from '~/platform/locale';
import { AppAnalyticsServices } from './AppAnalyticsServices';
import { AppCalendarServices } from './AppCalendarServices';
import { AppDebugServices } from './AppDebugServices';
import { AppStartServices } from './AppStartServices';
import { AppUIServices } from './AppUIServices';
import { AppUrlServices } from './AppUrlServices';

/** The life of the app, and the operations that belong to no domain. */
export class AppServices extends AppStartServices {
  readonly url = new AppUrlServices(this.services, this.states);
  readonly debug = new AppDebugServices(this.services, this.states);
  readonly ui = new AppUIServices(this.services, this.states);
  readonly calendar = new AppCalendarServices(this.services, this.states);
  readonly analytics = new AppAnalyticsServices(this.services, this.states);
  private stopListening?: () => void;

  override async init(): Promise<void> {
    i18n.init(preferredLocales()[0]);
    this.stopListening?.();
    this.stopListening = appState.listen((phase) => void this.onAppStateChange(phase));
    await Promise.all([this.url.init(), i18n.ready]);
  }

  /** Forgets everything that belongs to the signed-in user. */
  @asyncTime()
  async reset(): Promise<void> {
    this.url.dropWaitingLink();
    this.debug.clear();
    await this.states.reset();
  }

  /**
   * Nobody gets home past the sign-in, the onboarding or a page that closes the app. The last steps of the onboarding
   * lead into the app without asking the gate again, so what counts is what the gate looks at, not its last verdict.
   */
  get mayOpenHome(): boolean {
    const { app, auth, user } = this.states;
    const isOnboarded = Boolean(user.termsAcceptedAt) && user.communityIds.length > 0;
    return auth.isLoggedIn && isOnboarded && !app.isClosed;
  }

  /** Home loads the user's activities again. */
  refreshHome(): Promise<void> {
    return this.states.app.bus.emit('home.activities.refresh');
  }

  /** For changes that home makes up for when somebody comes back to it. */
  async refreshHomeOnShow(): Promise<void> {
    if (matchesWholeSegment(this.states.navigation.activeUri ?? '', '/screens/home'))
      await this.refreshHome();
  }

  async onAppStateChange(phase: AppPhase): Promise<void> {
    const { app } = this.states;
    runInAction(() => {
      app.prevAppState = app.appState;
      app.appState = phase;
    });
    if (phase === 'background') this.leaveForeground();
    else if (phase === 'active' && app.prevAppState === 'background') await this.returnToForeground();
  }

  private leaveForeground(): void {
    clearTimeout(this.services.user.seenTimer);
    void this.states.players.offlineSave();
    // The system may end the app at any moment from here on.
    Storage.locals.flush();
    void this.states.app.mqttGateway.disconnect();
  }

  private async returnToForeground(): Promise<void> {
    const { announcements, auth, navigation, notifications, user } = this.services;
    void Network.sync();
    void this.syncVariables();
    void notifications.clearNotifications();
    if (!this.states.auth.isLoggedIn || !(await auth.checkAppleAuth())) return;
    if (this.states.app.appState !== 'active') return;
    void this.states.app.mqttGateway.connect();
    void announcements.check();
    user.ping();
    user.initSeenPings();
    void user.badges.syncBadges();
    if (!this.states.navigation.top && this.mayOpenHome) await navigation.post('/screens/home');
  }
}
