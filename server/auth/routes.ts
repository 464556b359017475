/*
 * Registers the routes for signing up, in and out, for resetting a password and for pings. Where a
 * request needs slow work such as hashing, a first handler does it and a second gets its result.
 * Data may have changed in between, so the second handler looks up again what it depends on. It
 * runs without awaiting anything, so nothing else comes between that check and the change.
 */
import { ErrorCode, UserProvider } from '../../contract/index.ts';
import { checkedName, oneOf } from '../core/http/input.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { invalid } from '../core/http/errors.ts';
import { signIdentity } from '../core/auth/identity.ts';
import { users } from '../core/data/users.ts';
import type { Routes } from '../core/http/routes.ts';
import { endSession } from '../core/auth/sessions.ts';
import { settings } from '../core/settings.ts';
import { hashPassword } from '../core/auth/tokens.ts';
import { fromThisMachine } from '../dev/access.ts';
import {
  accountOf,
  createAccount,
  forgetDevice,
  checkedEmail,
  checkedLocale,
  checkedPassword,
} from '../users/index.ts';
import { ownerOfLink, sendResetLink, setNewPassword } from './reset.ts';
import { linkGone, passwordForm, passwordSaved } from './resetPage.ts';
import { accountFor, byPassword, checkedIdentity, referral, signIn } from './signIn.ts';

/** Checked before the password is hashed, which is slow, and again when the account is created. */
function newAccountIn(call: Call) {
  const { input } = call;
  const email = checkedEmail(input.text('email'));
  const name = checkedName(input.text('name'));
  // Two sign-ups with the same address can both pass this before their passwords are hashed. The
  // one that finishes later is refused here on its second check.
  if (accountOf(email)) throw invalid(ErrorCode.AccountExists);
  return { name, email, locale: checkedLocale(input.text('locale') ?? 'en'), referred_by: referral(call) };
}

export function authRoutes(on: Routes): void {
  on.open.post(
    '/users',
    async (call) => {
      // Called only for what it throws; its result is dropped.
      newAccountIn(call);
      return hashPassword(checkedPassword(call.input.text('password')));
    },
    (call, password) => signIn(createAccount({ ...newAccountIn(call), password }), call),
  );

  // A missing provider, or 0, means signing in with email and password.
  on.open.post(
    '/auth/token',
    async (call) =>
      call.input.has('provider') && call.input.integer('provider')
        ? { identity: await checkedIdentity(call) }
        : { user: await byPassword(call) },
    (call, { identity, user }) => {
      // A provider without an identity token gives a null identity, and `user` is then undefined,
      // so it ends in the same refusal as a wrong password.
      const { user: found, lost_password } = identity
        ? accountFor(identity, call)
        : { user, lost_password: false };
      if (!found) throw invalid(ErrorCode.InvalidCredentials);
      // The field is left out unless it is true.
      return { ...signIn(found, call), ...(lost_password && { lost_password: true }) };
    },
  );

  // Issues identity tokens to the browser's stand-in for the providers' sign-in SDKs.
  if (settings.identityStandIn)
    on.open.post(
      '/dev/identity-token',
      async (call) => {
        // Its result is ignored, so it can refuse only by throwing. It comes before any input is
        // read.
        fromThisMachine(call);
        const { input } = call;
        const external_id = input.text('external_id');
        if (!external_id) throw invalid(ErrorCode.MissingParameters);
        const provider = oneOf(UserProvider, input.integer('provider'));
        const [name, email] = [input.text('name'), input.text('email')];
        return signIdentity({ provider, external_id, name, email });
      },
      (_, identity_token) => ({ identity_token }),
    );

  on.del('/auth/token', (call) => {
    const device = call.input.text('device_id');
    // Without a device id, only the session ends.
    if (device) forgetDevice(call.viewer.id, device);
    endSession(call.visitor!.session);
  });

  on.open.post('/users/password-change-request', ({ input }) => {
    const user = accountOf(checkedEmail(input.text('email')));
    // Whoever has misspelt the address would wait in vain. Signing up tells the same.
    if (!user) throw invalid('unknown_email');
    sendResetLink(user);
  });

  // Showing the form doesn't use up the link, so the page can be reloaded. Only saving a password
  // does.
  on.web.get('/new-password/:token', (call) => {
    const user = ownerOfLink(call.param('token'));
    return user ? passwordForm(user) : linkGone();
  });
  on.web.post(
    '/new-password/:token',
    async (call) => {
      const password = checkedPassword(call.input.text('password'));
      // A dead link gives null here and skips the slow hashing.
      return ownerOfLink(call.param('token')) && hashPassword(password);
    },
    (call, password) => {
      // Looked up again because the link may have been used or have expired during the hashing.
      const user = ownerOfLink(call.param('token'));
      // A missing `password` means that the link was already dead in the first step.
      if (!user || !password) return linkGone();
      setNewPassword(user, password, call.input.flag('keep_identities') ?? false);
      return passwordSaved(user);
    },
  );

  on.post('/pings', (call) => void users.patch(call.viewer.id, { last_seen: clock.now() }));
}
