import { ErrorCode } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { asyncTime } from '~/common/timings';
import { systemAlert } from '~/platform/system-alert';
import { ProviderSignInServices } from './ProviderSignInServices';

const REJECTED: unknown[] = [ErrorCode.FailedValidation, ErrorCode.InvalidCredentials];

/** Sign-up, sign-in and sign-out. The pages show the errors themselves. */
export class AuthServices extends ProviderSignInServices {
  /** A browser or the user repeats a sign-up whose response was lost. The new account then exists, so log in to it. */
  @asyncTime()
  async signupWithEmail(name: string, email: string, password: string): Promise<APIResponse> {
    const account = { name: name.trim(), email: email.trim(), password };
    const response = await this.api.createAccount({ ...account, ...this.signInContext });
    this.forgetProvider();
    if (response.isSuccess)
      void this.onSuccessfulAuthentication(response.body.auth_token, response.body.user_id);
    if (response.errorCode !== ErrorCode.AccountExists) return response;
    const login = await this.loginWithEmail(email, password);
    return login.isSuccess ? login : response;
  }

  /** Resolves once the user is loaded, so that the page stays busy until then. */
  @asyncTime()
  async loginWithEmail(email: string, password: string): Promise<APIResponse> {
    const response = await this.api.getToken({ email: email.trim(), password, ...this.signInContext });
    this.forgetProvider();
    if (response.isSuccess)
      await this.onSuccessfulAuthentication(response.body.auth_token, response.body.user_id);
    return response;
  }

  /** Shows why a log-in by password failed. `onRetry` runs when the user closes an alert about what they typed. */
  explainLogin(response: APIResponse, onRetry?: () => void): void {
    const { status, errorCode } = response;
    if (status !== 400 || !REJECTED.includes(errorCode)) return void this.explainRefusal(response);
    const { has_password = true } = response.errorBody<{ has_password: boolean }>();
    const words = has_password ? 'AuthOverlays:invalidInput' : 'AuthOverlays:no_password';
    systemAlert('', i18n.s(words), [{ text: i18n.s('common:ok'), onPress: onRetry }]);
  }

  @asyncTime()
  async sendPasswordResetInstructions(email: string): Promise<APIResponse> {
    return this.api.sendPasswordResetInstructions(email.trim(), i18n.language);
  }

  private forgetProvider(): void {
    runInAction(() => Object.assign(this.states.auth, { provider: null, appleUser: null }));
  }
}
