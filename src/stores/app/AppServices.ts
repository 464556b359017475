import { runInAction } from 'mobx';
import { Network } from '~/common/device';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { asyncTime } from '~/common/timings';
import { matchesWholeSegment } from '~/common/utilities';
import { type AppPhase, appState } from '~/platform/app-state';
import { AppAnalyticsServices } from './AppAnalyticsServices';
import { AppCalendarServices } from './AppCalendarServices';
import { AppDebugServices } from './AppDebugServices';
import { AppStartServices } from './AppStartServices';
import { AppUIServices } from './AppUIServices';
import { AppUrlServices } from './AppUrlServices';

/** The app's lifecycle, and operations that belong to no domain. */
export class AppServices extends AppStartServices {
  readonly url = new AppUrlServices(this.services, this.states);
  readonly debug = new AppDebugServices(this.services, this.states);
  readonly ui = new AppUIServices(this.services, this.states);
  readonly calendar = new AppCalendarServices(this.services, this.states);
  readonly analytics = new AppAnalyticsServices(this.services, this.states);
  private stopListening?: () => void;

  override async init(): Promise<void> {
    this.stopListening?.();
    this.stopListening = appState.listen((phase) => void this.onAppStateChange(phase));
    // Whatever page is on top: home loads nothing when its tab is chosen again.
    this.whenOnline(() => this.refreshHome());
    // The user may have unlocked the phone while the code was loading.
    runInAction(() => (this.states.app.appState = appState.current()));
    await Promise.all([this.url.init(), i18n.ready]);
  }

  /** Clears all data of the signed-in user. */
  @asyncTime()
  async reset(): Promise<void> {
    this.debug.clear();
    await this.states.reset();
  }

  /**
   * Home requires a signed-in, onboarded user and no blocking page. This checks the conditions themselves
   * rather than `user.onboarded`, because the last onboarding steps enter the app without updating that flag.
   */
  get mayOpenHome(): boolean {
    const { app, auth, user } = this.states;
    const isOnboarded = Boolean(user.termsAcceptedAt) && user.communityIds.length > 0;
    return auth.isLoggedIn && isOnboarded && !app.isClosed;
  }

  /** Makes the home screen reload the user's activities. */
  refreshHome(): Promise<void> {
    return this.states.app.bus.emit('home.activities.refresh');
  }

  /** Refreshes home only if it is the active page. For changes that it picks up anyway when shown again. */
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
    if (phase !== 'active') this.saveCopies();
    if (phase === 'background') this.leaveForeground();
    else if (phase === 'active' && app.prevAppState === 'background') await this.returnToForeground();
  }

  /** The system may kill the app at any moment from here on, on iOS also while it is inactive in the app switcher. */
  private saveCopies(): void {
    const { competitions, meets, players } = this.states;
    // Live scores and new results are not copied one by one.
    for (const state of [competitions, meets, players]) if (state.offlineLoaded) void state.offlineSave();
    Storage.locals.flush();
  }

  private leaveForeground(): void {
    clearTimeout(this.services.user.seenTimer);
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
