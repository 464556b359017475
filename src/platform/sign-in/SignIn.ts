import type { IdentityIssuer } from 'contract';

/** A random text, of which the provider signs the hash. It ties the identity token to this sign-in. */
interface Nonce {
  nonce: string | null;
}

export interface AppleCredential extends Nonce {
  /** Apple's id for this user. */
  user: string;
  email: string | null;
  /** Apple provides it only at the first sign-in. */
  name: string | null;
  /** Signed by Apple and verified by the back end. */
  identityToken: string;
}

export interface AppleSignIn {
  issuer: IdentityIssuer;
  isSupported(): Promise<boolean>;
  /** Rejects if the user cancels. */
  signIn(): Promise<AppleCredential>;
  /** False once the user has revoked the app in their Apple account. */
  isAuthorized(user: string): Promise<boolean>;
}

export interface FacebookProfile extends Nonce {
  userId: string;
  name: string | null;
  email: string | null;
  imageUrl: string | null;
  accessToken: string | null;
  /** Signed by Facebook and verified by the back end. */
  identityToken: string;
}

export interface FacebookSignIn {
  issuer: IdentityIssuer;
  isSupported: boolean;
  /** Null if the user cancels. */
  signIn(): Promise<FacebookProfile | null>;
}
