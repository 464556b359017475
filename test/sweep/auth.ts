/*
 * Rows for signed-out pages: with `user` null, the sweep stores no session before it loads the
 * app.
 */
import type { Row } from './Row';

export default [
  { route: '/overlays/auth/welcome', user: null, text: 'Sign up' },
  { route: '/overlays/auth/login', user: null, text: 'Welcome back' },
  { route: '/overlays/auth/signup', user: null, text: 'Join the game' },
  { route: '/overlays/auth/forgot-password', user: null, text: 'Reset your password' },
] satisfies Row[];
