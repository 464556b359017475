import { DenormalizedGroupScope } from 'contract';
import { runInAction } from 'mobx';
import { Network } from '~/common/device';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { Storage } from '~/common/storage';
import { timeout } from '~/common/utilities';
import type { BaseState } from '../base';
import type { AppAnalyticsServices } from './AppAnalyticsServices';
import { AppStatusServices } from './AppStatusServices';
import type { AppUrlServices } from './AppUrlServices';

/** Milliseconds for the first screen to render before it replaces the splash screen. */
const RENDER_DELAY = 500;
const NEXT_ATTEMPT = 1000;

const { Tags, Counts, CoverMedia, NextActivity, User } = DenormalizedGroupScope;

/**
 * The startup sequence up to the first screen: at launch, after sign-in and after a cache reset. Cached data
 * shows immediately and is refreshed in the background.
 */
export abstract class AppStartServices extends AppStatusServices {
  abstract readonly analytics: AppAnalyticsServices;
  abstract readonly url: AppUrlServices;
  private starts = 0;

  /** Returns a check that turns false once a newer start has begun, or the user has signed in or out. */
  private watch(): () => boolean {
    const { starts } = this;
    const { token } = this.states.auth;
    return () => starts === this.starts && token === this.states.auth.token;
  }

  async start(afterLogin = false): Promise<void> {
    const start = ++this.starts;
    try {
      await this.open(afterLogin);
    } catch (error) {
      Logger.error('START', error);
      await this.land().catch((again) => Logger.error('START', again));
    }
    if (start !== this.starts) return;
    this.services.navigation.initBackbuttonHandler();
    setTimeout(() => {
      if (start !== this.starts) return;
      runInAction(() => (this.states.app.initialized = true));
      if (this.states.auth.isLoggedIn) void this.services.navigation.prepareNextPages();
    }, RENDER_DELAY);
  }

  private async open(afterLogin: boolean): Promise<void> {
    const { app, auth, channels, content, filters, unsent } = this.states;
    const start = this.starts;
    await Promise.all([
      this.services.navigation.post('/overlays/splash-loading'),
      this.readCopies([auth, filters, app, channels, content, unsent]),
    ]);
    if (start !== this.starts) return;
    await this.initAPIGateway();
    if (auth.isLoggedIn) return this.enter(afterLogin);
    await this.url.keepLaunchLink();
    await this.services.navigation.post('/overlays/auth/welcome');
  }

  private async readCopies(states: readonly BaseState[]): Promise<void> {
    // Flush pending writes first, or stale copies would be read back.
    Storage.locals.flush();
    await Promise.all(states.map((state) => state.offlineLoad()));
  }

  private async enter(afterLogin: boolean): Promise<void> {
    const { app, user } = this.states;
    const isWanted = this.watch();
    void this.services.auth.checkAppleAuth();
    if (!user.isKnown) await user.offlineLoad();

    const variables = this.syncVariables();
    // The maintenance or forced upgrade that blocked the last start may be over.
    if (app.isClosed) void this.checkAppStatus();
    if (app.isClosed || !user.isKnown) await variables;
    if (app.isClosed || !isWanted()) return;

    const loaded = variables.then(() => this.loadUser(isWanted));
    if (!user.isKnown) await loaded;
    if (!isWanted()) return;

    this.applyLanguage();
    // The offline copy may be older than a choice made on another device.
    void loaded.then(() => isWanted() && user.locale !== i18n.language && this.applyLanguage());
    void this.initMQTTGateway();
    await i18n.ready;
    if (!isWanted()) return;
    await this.onboard();
    if (!user.onboarded || !isWanted()) return;
    await this.main(undefined, afterLogin);
    // The terms may have changed since the offline copy was saved. The question closes all pages, so whoever has opened
    // one by now is asked at the next start.
    void loaded.then(() => {
      if (isWanted() && !user.termsAcceptedAt && !this.states.navigation.openOverlays.length)
        void this.onboard();
    });
  }

  private applyLanguage(): void {
    const { filters, user } = this.states;
    i18n.changeCountry(filters.activeCommunity?.country_code);
    i18n.changeLocale(user.locale);
    i18n.compile();
  }

  /** Retries until the user loads. Signs out if the server rejects the user. */
  private async loadUser(isWanted: () => boolean): Promise<void> {
    while (isWanted()) {
      const { isSuccess, status, request } = await this.services.user.loadUser();
      if (isSuccess || !isWanted()) return;
      // There is no request when the user's id is unknown, so retrying cannot help.
      const isRefused = !request || (status >= 400 && status <= 407 && Network.internetReachable);
      if (isRefused) return void this.services.auth.onSessionEnded();
      await timeout(NEXT_ATTEMPT);
    }
  }

  /** Opens the onboarding step for a user who has not accepted the terms or has no community. */
  async onboard(): Promise<void> {
    const { app, user } = this.states;
    const step = !user.termsAcceptedAt ? 'accept-terms' : !user.communityIds.length ? 'welcome' : null;
    runInAction(() => (user.onboarded = !step));
    if (step) await this.url.keepLaunchLink();
    if (step && !app.isClosed) await this.services.navigation.post(`/overlays/onboard/${step}`);
  }

  /** Opens the first screen, then the link or notification that launched the app. */
  async main(route = '/screens/home', afterLogin = false): Promise<void> {
    const { ads, app, auth, competitions, filters, groups, meets, players, schedules, user } = this.states;
    if (!auth.isLoggedIn) return this.services.navigation.post('/overlays/auth/welcome');
    const isWanted = this.watch();
    await this.readCopies([ads, schedules, groups, meets, competitions, players, filters, user.badges]);
    this.loadInBackground();
    if (afterLogin) {
      const clubs = this.services.groups.loadUserGroups([Tags, Counts, CoverMedia, NextActivity, User]);
      if (!groups.groups.length) await clubs;
    }
    if (!isWanted()) return;
    if (!app.isClosed) await this.services.navigation.post(route);
    // Opening the first screen may have closed a forced upgrade or maintenance page.
    await this.checkAppStatus();
    if (!app.isClosed && isWanted()) void this.settle();
  }

  private loadInBackground(): void {
    const { ads, announcements, channels, competitions, content, filters, meets, user } = this.services;
    meets.participant.status.sendUnsent();
    void filters.load();
    void announcements.check();
    void user.badges.syncBadges();
    void channels.syncUnread();
    channels.messaging.resume();
    void competitions.score.sendUnsent();
    meets.matches.scores.sendUnsent();
    void content.loadChannels();
    void ads.loadAds();
  }

  private async settle(): Promise<void> {
    const { notifications, players, user } = this.services;
    players.syncReferenceUserIds();
    user.clearBadge();
    if (this.states.app.appState !== 'background') user.ping();
    user.initSeenPings();
    this.analytics.setUser();
    // A link to a tab closes all overlays, including an optional upgrade prompt, so check again.
    void this.url.openWaitingLink().then(() => this.checkAppStatus());
    // Waits for the user's response if the permission prompt is shown.
    await notifications.initial();
  }

  /** Opens a fallback page after startup has failed. */
  private async land(): Promise<void> {
    const { auth, user } = this.states;
    if (!auth.isLoggedIn) return this.services.navigation.post('/overlays/auth/welcome');
    await this.onboard();
    if (user.onboarded) await this.services.navigation.post('/screens/home');
  }
}
