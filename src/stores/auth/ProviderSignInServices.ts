/*
 * Signs users in through an outside provider, and turns the server's refusals into alerts or
 * popups. Each flow runs inside `signIn`: it asks the platform for a profile and hands that to
 * `LoginWithProvider`, which exchanges it for a session token and starts the session. The results
 * land in `states.auth`, where `appleUser` later lets `checkAppleAuth` test whether the session
 * may continue.
 */
import { ACCOUNT_BLOCKED, UserProvider, UserStatus } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { asyncTime } from '~/common/timings';
import { appleSignIn, facebookSignIn } from '~/platform/sign-in';
import { systemAlert } from '~/platform/system-alert';
import type { ProviderSignIn, SignInContext } from './AuthAPI';
import { SessionServices } from './SessionServices';

/** Sign-in with Facebook and Apple. Any failure returns to the welcome page. */
export class ProviderSignInServices extends SessionServices {
  /** Finds the providers that this build can sign in with, and whose tokens the server accepts. */
  async loadProviders(): Promise<void> {
    const [{ isSuccess, body }, hasAppleId] = await Promise.all([
      this.services.app.getVariables(['IDENTITY_ISSUERS']),
      appleSignIn.isSupported(),
    ]);
    const { auth } = this.states;
    runInAction(() => {
      // Cleared before the success check, so that a failed request also ends the loading state.
      // The two flags below then keep their previous values.
      auth.isLoadingProviders = false;
      if (!isSuccess) return;
      // The entries are compared exactly, without trimming: "a,b" accepts "a" and "b", while "a,
      // b" would give " b". If the variable is absent the list is empty, and neither provider is
      // offered.
      const accepted = body.IDENTITY_ISSUERS?.split(',') ?? [];
      auth.hasApple = hasAppleId && accepted.includes(appleSignIn.issuer);
      auth.hasFacebook = facebookSignIn.isSupported && accepted.includes(facebookSignIn.issuer);
    });
  }

  @asyncTime()
  async loginWithFacebook(): Promise<void> {
    await this.signIn('Facebook Login', async () => {
      const profile = await facebookSignIn.signIn();
      await this.showSplash();
      // Without a profile there is nothing to send. Null makes `signIn` return to the welcome page
      // without an alert.
      if (!profile) return null;
      return this.LoginWithProvider({
        provider: UserProvider.Facebook,
        token: profile.accessToken,
        identity_token: profile.identityToken,
        nonce: profile.nonce,
        name: profile.name,
        email: profile.email,
        external_id: profile.userId,
        image_url: profile.imageUrl,
      });
    });
  }

  @asyncTime()
  async loginWithApple(): Promise<void> {
    await this.signIn('Apple Login', async () => {
      // Shown before Apple is asked, unlike with Facebook. If `appleSignIn.signIn` throws,
      // `signIn` replaces the splash with the welcome page.
      await this.showSplash();
      const { user, identityToken, nonce, name, email } = await appleSignIn.signIn();
      return this.LoginWithProvider({
        provider: UserProvider.AppleId,
        token: user,
        identity_token: identityToken,
        nonce,
        name,
        email,
      });
    });
  }

  /** The server trusts only the identity token, because anyone could know the other values. */
  async LoginWithProvider(person: Omit<ProviderSignIn, keyof SignInContext>): Promise<APIResponse> {
    const response = await this.api.getToken({ ...person, ...this.signInContext });
    if (!response.isSuccess) return response;
    const isApple = person.provider === UserProvider.AppleId;
    // Set before the session starts, because `onSuccessfulAuthentication` saves `appleUser` along
    // with the token. Each sign-in also clears the other provider's field, so a Facebook session
    // keeps no Apple id for `checkAppleAuth` to test.
    runInAction(() => {
      this.states.auth.appleUser = isApple ? person.token : null;
      this.states.auth.provider = isApple ? null : person.provider;
    });
    // Not awaited: the response is returned while the user is still loading, whereas
    // `loginWithEmail` waits.
    void this.onSuccessfulAuthentication(response.body.auth_token, response.body.user_id);
    const provider = isApple ? 'Apple' : 'Facebook';
    if (response.body.lost_password) systemAlert('', i18n.s('AuthOverlays:lost_password', { provider }));
    return response;
  }

  /** False if the user has revoked the app in their Apple account, which also signs them out. */
  async checkAppleAuth(): Promise<boolean> {
    const { appleUser, token } = this.states.auth;
    if (!appleUser) return true;
    try {
      if (!(await appleSignIn.isSupported()) || (await appleSignIn.isAuthorized(appleUser))) return true;
    } catch (error) {
      // A check that fails proves nothing about the user's consent, so it counts as authorized and
      // the session goes on.
      Logger.warn('Apple Login', error);
      return true;
    }
    // The checks above take time. If the token has changed meanwhile, the result concerns an
    // earlier session, and the current one must not be signed out.
    if (token === this.states.auth.token) void this.logout();
    return false;
  }

  private async signIn(tag: string, ask: () => Promise<APIResponse | null>): Promise<void> {
    const { navigation } = this.services;
    let response: APIResponse | null = null;
    try {
      response = await ask();
      if (response?.isSuccess) return;
      if (response) Logger.error(tag, response.status, response.errorCode);
    } catch (error) {
      Logger.warn(tag, error);
    }
    // Comes before the explanation, so that the alert or popup appears over the welcome page and
    // not over the splash.
    await navigation.post('/overlays/auth/welcome');
    if (response) await this.explainRefusal(response);
  }

  /** Shows why sign-in failed. A user who deleted their account is offered to restore it. */
  async explainRefusal(response: APIResponse): Promise<void> {
    const { status } = response;
    const body = response.errorBody<{ status: unknown }>();
    if (status === 410 && body.status === UserStatus.Deleting)
      return this.services.navigation.post('/overlays/help/popups/account-marked-deletion', {
        body: JSON.stringify(body),
      });
    if (status === 403 && body.status === ACCOUNT_BLOCKED) {
      const ask = () => void this.services.feedback.requestReactivation(JSON.stringify(body));
      return systemAlert('', i18n.s('AuthOverlays:blockAccount'), [
        { text: i18n.s('AuthOverlays:ask_support'), onPress: ask },
        { text: i18n.s('common:ok') },
      ]);
    }
    // Any other refusal ends here, including a 410 or 403 whose body has a different status. Only
    // 429 gets its own text.
    systemAlert('', i18n.s(status === 429 ? 'AuthOverlays:tooMany' : 'common:error_occurs'));
  }

  private showSplash(): Promise<void> {
    return this.services.navigation.post('/overlays/splash-loading');
  }
}
