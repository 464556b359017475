export { appleSignIn } from './apple';
export { facebookSignIn } from './facebook';
export type { AppleCredential, FacebookProfile } from './SignIn';
