/*
 * Sends the account requests: creating an account, exchanging a password or a provider's proof for
 * a token, asking for password instructions, and deleting the token. Signing up and in share the
 * `SignInContext` fields. Only `logout` goes through `sendWithToken`, so it has to be called while
 * the session's token is still set.
 */
import type { SignInRecord, UserProvider } from 'contract';
import { BaseAPI } from '../base';

export interface SignInContext {
  locale: string;
  context: string;
  referral_source?: string;
  referral_id?: string;
}

export interface AccountRequest extends SignInContext {
  name: string;
  email: string;
  password: string;
}

export interface PasswordSignIn extends SignInContext {
  email: string;
  password: string;
}

export interface ProviderSignIn extends SignInContext {
  provider: UserProvider;
  token: string | null;
  /** The provider's signed proof of the user's identity. */
  identity_token?: string | null;
  /** What the token's "nonce" claim is the hash of. */
  nonce?: string | null;
  name?: string | null;
  email?: string | null;
  external_id?: string | null;
  image_url?: string | null;
}

/** A 400 is expected: the sign-in pages show the error. */
const refusalExpected = { passStatuses: [400] };

export class AuthAPI extends BaseAPI {
  createAccount(request: AccountRequest) {
    return this.gateway.send<SignInRecord>('POST', '/users', request, refusalExpected);
  }
  /**
   * Both kinds of sign-in go to one endpoint and differ only in their body: `email` with
   * `password`, or `provider` with its tokens.
   */
  getToken(request: PasswordSignIn | ProviderSignIn) {
    return this.gateway.send<SignInRecord>('POST', '/auth/token', request, refusalExpected);
  }
  sendPasswordResetInstructions(email: string, locale: string) {
    return this.gateway.send('POST', '/users/password-change-request', { email, locale }, refusalExpected);
  }
  logout(device_id: string, device_type: string, context: string) {
    return this.gateway.sendWithToken('DELETE', '/auth/token', { device_id, device_type, context });
  }
}
