export { appleSignIn } from './apple';
export { facebookSignIn } from './facebook';
