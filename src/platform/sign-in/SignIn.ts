export interface AppleCredential {
  /** Apple's name for this person. */
  user: string;
  email: string | null;
  /** Apple tells it at the first sign-in only. */
  name: string | null;
  /** Signed by Apple: the proof for the back end. */
  identityToken: string;
}

export interface AppleSignIn {
  isSupported(): Promise<boolean>;
  /** Fails when the person thinks better of it. */
  signIn(): Promise<AppleCredential>;
  /** False once the person has taken the app off their Apple account. */
  isAuthorized(user: string): Promise<boolean>;
}

export interface FacebookProfile {
  userId: string;
  name: string | null;
  email: string | null;
  imageUrl: string | null;
  accessToken: string | null;
  /** Signed by Facebook: the proof for the back end. */
  identityToken: string;
}

export interface FacebookSignIn {
  /** Null when the person thinks better of it. */
  signIn(): Promise<FacebookProfile | null>;
}
