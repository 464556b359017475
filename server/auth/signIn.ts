import {
  ACCOUNT_BLOCKED,
  ErrorCode,
  UserProvider,
  UserStatus,
  type SignInRecord,
} from '../../contract/index.ts';
import { checkedName, oneOf } from '../core/http/input.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { collection } from '../core/data/db.ts';
import { invalid, Refusal } from '../core/http/errors.ts';
import { ownRoot } from '../core/http/site.ts';
import { checkIdentity, type Identity } from '../core/auth/identity.ts';
import { languageOf, placeholderEmail, users, type User } from '../core/data/users.ts';
import { endSessions, openSession } from '../core/auth/sessions.ts';
import { passwordMatches, secureRandom } from '../core/auth/tokens.ts';
import { accountErased, accountOf, createAccount, checkedEmail, checkedLocale } from '../users/index.ts';
import { countFailure, forgetFailures, refuseTooMany } from './attempts.ts';

/** Null unless e-mail and password are right. Throws if the account has no password. */
export async function byPassword(call: Call): Promise<User | null> {
  const email = call.input.text('email')?.trim().toLowerCase();
  const password = call.input.text('password');
  if (!email || !password) throw invalid();
  const ip = call.request.ip;
  refuseTooMany(ip, email);
  // Count before the slow check, so that concurrent guesses can't bypass the limit.
  countFailure(ip, email);
  const user = accountOf(email);
  if (!(await passwordMatches(password, user?.password ?? null))) {
    if (user && user.password == null && identities.count({ user_id: user.id }))
      throw new Refusal(400, ErrorCode.InvalidCredentials, { has_password: false });
    return null;
  }
  forgetFailures(ip, email);
  return user;
}

interface KnownIdentity {
  /** "<provider>.<external id>" */
  id: string;
  user_id: number;
}
const identities = collection<KnownIdentity>('identities', { indexes: ['user_id'] });

function forgetIdentities(user_id: number): void {
  for (const { id } of identities.where({ user_id })) identities.remove(id);
}
accountErased.on((user) => forgetIdentities(user.id));

/** Trusts only the signed token. Other names and ids in the request come from the device, unverified. */
export async function checkedIdentity({ input }: Call): Promise<Identity | null> {
  const token = input.text('identity_token');
  return token
    ? checkIdentity(token, oneOf(UserProvider, input.integer('provider')), input.text('nonce'))
    : null;
}

/** The account of this identity, which a first sign-in links or creates. Earlier ways to sign in may end by that. */
export function accountFor(identity: Identity, call: Call): { user: User; lost_password: boolean } {
  const id = `${identity.provider}.${identity.external_id}`;
  const known = identities.get(id);
  if (known) return { user: users.get(known.user_id)!, lost_password: false };
  const held = identity.email ? accountOf(checkedEmail(identity.email)) : null;
  const lost_password = held != null && held.email_proven_at == null;
  const user = held ? proveEmail(held) : enroll(identity, call);
  identities.add({ id, user_id: user.id });
  return { user, lost_password };
}

/** Whether Apple or Facebook sign in to an account whose present address nobody has proven to own. */
export const hasUncertainIdentity = (user: User): boolean =>
  user.email_proven_at == null && identities.count({ user_id: user.id }) > 0;

/**
 * Hands the account over to whoever has just proven to own its email address. If nobody had before, an
 * attacker may have registered it in advance, so every earlier way to sign in is revoked. Only the owner can tell
 * whether an identity is their own.
 */
export function proveEmail(user: User, keepsIdentities = false): User {
  if (user.email_proven_at != null) return user;
  if (!keepsIdentities) forgetIdentities(user.id);
  endSessions(user.id);
  return users.patch(user.id, { password: null, email_proven_at: clock.now() });
}

const NAMELESS = { en: 'Player', vi: 'Người chơi' };

/** Apple leaves out the name if the user wants it so. Others see the one given here, so it says nothing about them. */
function enroll(identity: Identity, call: Call): User {
  const locale = checkedLocale(call.input.text('locale') ?? 'en');
  // Whoever signed up there with a phone number has no address.
  const isUnreachable = !identity.email && identity.provider === UserProvider.Facebook;
  const nameless = `${NAMELESS[languageOf({ locale })]} ${10_000 + secureRandom(90_000)}`;
  return createAccount({
    name: checkedName(identity.name ?? (call.input.text('name') || nameless)),
    email: isUnreachable ? placeholderEmail(identity.external_id) : checkedEmail(identity.email),
    email_proven_at: isUnreachable ? null : clock.now(),
    password: null,
    locale,
    referred_by: referral(call),
  });
}

/** The referral: a source such as "u", and the referrer's code. */
export function referral({ input }: Call): string | null {
  const [source, id] = [input.text('referral_source'), input.text('referral_id')];
  return source && id ? `${source},${id}`.slice(0, 100) : null;
}

/** Builds the response to a sign-in or sign-up. */
export function signIn(user: User, call: Call): SignInRecord {
  // The app sends these to the staff when somebody asks for their account.
  const account = { user_id: user.id, page: `${ownRoot()}/players/@${user.id}` };
  if (user.status === UserStatus.Blocked)
    throw new Refusal(403, ACCOUNT_BLOCKED, { status: ACCOUNT_BLOCKED, ...account });
  if (user.status === UserStatus.Deleting)
    throw new Refusal(410, 'account_deleting', { status: user.status, ...account });
  if (user.status !== UserStatus.Active) throw invalid(ErrorCode.InvalidCredentials);
  return { auth_token: openSession(user.id, call.input.text('context')), user_id: user.id };
}
