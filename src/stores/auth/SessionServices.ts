import { runInAction } from 'mobx';
import { Crashes } from '~/common/crashes';
import { Notifications } from '~/common/device';
import { APIGateway } from '~/common/http';
import i18n from '~/common/i18n';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { asyncTime } from '~/common/timings';
import { clearCookies } from '~/platform/cookies';
import { clearPictures } from '~/platform/picture-cache';
import { BaseService } from '../base';
import { AuthAPI, type SignInContext } from './AuthAPI';

/** Starts and ends a session, for every sign-in method. */
export class SessionServices extends BaseService {
  readonly api = new AuthAPI();

  @asyncTime()
  async onSuccessfulAuthentication(token: string, userId: number): Promise<void> {
    const { app, auth, user } = this.states;
    await user.reset();
    runInAction(() => {
      auth.token = token;
      user.userId = userId;
    });
    void auth.offlineSave();
    void user.offlineSave();
    // Sign-out cleared the stored version. Without it, the next start would clear the storage again.
    Storage.locals.rememberVersion();
    Storage.locals.put(LocalsStorageKeys.UserId, userId);
    await APIGateway.init(token, app.device.version);
    await Promise.all([
      this.services.user.updateUserDevice(app.device.uniqueId, app.deviceType),
      this.services.user.loadUser(),
    ]);
    if (auth.token === token) void this.services.app.start(true);
  }

  @asyncTime()
  async logout(): Promise<void> {
    const { ads, app, auth, user } = this.states;
    if (!auth.isLoggedIn) return;
    // Sent first, because it needs the token that is cleared below.
    void this.api.logout(app.device.uniqueId, app.deviceType, auth.context);
    runInAction(() => {
      auth.token = null;
      auth.appleUser = null;
      auth.provider = null;
      app.mqttStatus = null;
      app.initialized = false;
    });
    void APIGateway.init(null, app.device.version);
    void this.services.app.forgetUser();
    Crashes.setUser(null);
    void this.services.app.reset();
    void user.badges.reset();
    void this.services.notifications.reset();
    // The server may not hear of the sign-out, and would go on sending them.
    void Notifications.abandonPermission();
    void ads.thirdParty.reset();
    void this.services.ads.thirdParty.reset();
    void this.services.navigation.post('/overlays/auth/welcome');
    Storage.locals.purge();
    await Promise.allSettled([clearCookies(), clearPictures()]);
  }

  /** The server no longer accepts the session, for example because the password was changed on another device. */
  async onSessionEnded(): Promise<void> {
    const loggedOut = this.logout();
    this.services.app.ui.indicateError(i18n.s('common:session_ended'));
    await loggedOut;
  }

  /** The data sent with every sign-in besides the credentials. */
  protected get signInContext(): SignInContext {
    return { locale: i18n.langLocale, context: this.states.auth.context, ...this.getInstallReferrer() };
  }

  /** Who referred the user, from the install referrer. */
  getInstallReferrer(): Pick<SignInContext, 'referral_source' | 'referral_id'> {
    const [referral_source, referral_id] = this.states.app.device.installReferrer?.split(',') ?? [];
    return { referral_source, referral_id };
  }
}
