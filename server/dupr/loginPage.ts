/*
 * Serves a sign-in form and answers its submission with a signed token. The inline script posts
 * the email to the page's own path as JSON, then passes the reply on as a window message, from
 * which the app can take the token to link the account.
 */
import { createHash } from 'node:crypto';
import { checkedName } from '../core/http/input.ts';
import { Reply } from '../core/http/reply.ts';
import type { Routes } from '../core/http/routes.ts';
import { siteFrame } from '../core/siteFrame.ts';
import { userToken } from './service.ts';

/**
 * The app listens for messages on the page's window. In a browser it is the parent frame, and takes only
 * strings.
 */
const SCRIPT = `
document.forms[0].addEventListener('submit', async (event) => {
  event.preventDefault();
  const account = new FormData(event.target).get('account');
  const headers = { 'content-type': 'application/json' };
  const reply = await fetch(location.pathname, { method: 'POST', headers, body: JSON.stringify({ account }) });
  if (!reply.ok) return;
  const message = await reply.json();
  window.postMessage(message, location.origin);
  if (parent !== window) parent.postMessage(JSON.stringify(message), location.origin);
});`;

const TITLE = 'Sign in to DUPR';
const FORM = `<h1>${TITLE}</h1><p>This page plays the rating service. Any email has an account here, and its ratings are made up.</p>
<form><label for="account">Email</label><input id="account" name="account" type="email" required autocomplete="email">
<button>Sign in</button></form><script>${SCRIPT}</script>`;

/**
 * A browser runs the inline script only if this hash matches the element's exact text. Both use
 * SCRIPT, so even a space added around it inside the script tag would stop the form from working.
 */
const ONLY_THIS_SCRIPT = `sha256-${createHash('sha256').update(SCRIPT).digest('base64')}`;

export function loginPage(on: Routes): void {
  // The policy starts from 'none', so connect-src 'self' is what lets the script's fetch reach the
  // POST route.
  on.web.get(
    '/dupr/login',
    () =>
      new Reply(200, siteFrame('en', TITLE, FORM, true), {
        'content-type': 'text/html; charset=utf-8',
        'content-security-policy': `default-src 'none'; style-src 'unsafe-inline'; script-src '${ONLY_THIS_SCRIPT}'; connect-src 'self'; font-src 'self'`,
      }),
  );
  on.web.post('/dupr/login', ({ input }) => ({ userToken: userToken(checkedName(input.text('account'))) }));
}
