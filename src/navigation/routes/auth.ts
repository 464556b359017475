/*
 * Lists the routes for welcome, login, signup and a forgotten password; welcome alone is made with
 * `page`.
 */
import { overlay, page } from './rows';

/**
 * Login opens the default export of `AuthOverlays`, so that export must stay the login page.
 */
export default [
  page('/overlays/auth/welcome', () => import('~/overlays/auth/AuthWelcomeOverlay')),
  overlay('/overlays/auth/login', () => import('~/overlays/auth/AuthOverlays')),
  overlay('/overlays/auth/signup', () => import('~/overlays/auth/SignupOverlay')),
  overlay('/overlays/auth/forgot-password', () => import('~/overlays/auth/ForgotPasswordOverlay')),
];
