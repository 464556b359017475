/*
 * Creates, checks and uses up the mailed links with which a user chooses a new password. Only the
 * digest of a link's random token is stored, so a visitor's token is digested again to find its
 * record. A link is checked against the user's present address and password whenever it is looked
 * up, so changing either needs no clean-up of links.
 */
import { clock } from '../core/clock.ts';
import { collection, type Frozen } from '../core/data/db.ts';
import { sendMail } from '../core/live/outbox.ts';
import { languageOf, users, type User } from '../core/data/users.ts';
import { endSessions } from '../core/auth/sessions.ts';
import { ownRoot } from '../core/http/site.ts';
import { digest, secret } from '../core/auth/tokens.ts';
import { accountErased } from '../users/index.ts';
import { proveEmail } from './signIn.ts';

const HOUR = 3600;
const MOST_AT_ONCE = 5;

interface ResetLink {
  /** The digest of the link's secret. */
  id: string;
  user_id: number;
  /** The address that it was sent to. Changing the account's address invalidates the link. */
  email: string;
  /** The digest of the password that it replaces. Changing the password in the app invalidates it too. */
  replaces: string;
  /**
   * In seconds, like `clock.now()`. The link is no longer valid at this very second: one made at
   * 1000 works at 4599 but not at 4600.
   */
  until: number;
}
const resetLinks = collection<ResetLink>('reset_links', { indexes: ['user_id'] });

accountErased.on(({ id: user_id }) => {
  for (const { id } of resetLinks.where({ user_id })) resetLinks.remove(id);
});

const MAIL = {
  en: (name: string, link: string) => [
    'Choose a new password',
    `Hi ${name},\n\nOpen this link within an hour to choose a new password:\n${link}\n\nIf you didn't ask for this, you can ignore this email.`,
  ],
  vi: (name: string, link: string) => [
    'Đặt mật khẩu mới',
    `Chào ${name},\n\nBạn mở liên kết này trong vòng một giờ để đặt mật khẩu mới nhé:\n${link}\n\nNếu bạn không yêu cầu, cứ bỏ qua thư này.`,
  ],
} as const;

const replacedBy = ({ password }: User) => digest(password ?? '');

const isValid = ({ email, replaces, until }: Frozen<ResetLink>, user: User) =>
  until > clock.now() && email === user.email && replaces === replacedBy(user);

/** Unauthenticated, so it must neither invalidate earlier links nor allow flooding the owner's inbox. */
export function sendResetLink(user: User): void {
  const sent = resetLinks.where({ user_id: user.id });
  const open = sent.filter((link) => isValid(link, user));
  // Only links that can no longer work are removed, so the table doesn't grow with each request
  // and the limit counts just the valid ones.
  for (const link of sent) if (!open.includes(link)) resetLinks.remove(link.id);
  // With five valid links, a sixth request sends nothing and reports no error.
  if (open.length >= MOST_AT_ONCE) return;
  const token = secret();
  const until = clock.now() + HOUR;
  resetLinks.add({
    id: digest(token),
    user_id: user.id,
    email: user.email,
    replaces: replacedBy(user),
    until,
  });
  const [title, body] = MAIL[languageOf(user)](user.name, `${ownRoot()}/new-password/${token}`);
  sendMail(user, title!, body!, until);
}

export function ownerOfLink(token: string): User | null {
  const link = resetLinks.get(digest(token));
  const user = link && users.get(link.user_id);
  // Unknown, expired and outdated links all give null, so callers can't tell them apart.
  return user && isValid(link, user) ? user : null;
}

/**
 * Expects `password` to be hashed already, as it is stored unchanged.
 */
export function setNewPassword(user: User, password: string, keepsIdentities: boolean): void {
  for (const link of resetLinks.where({ user_id: user.id })) resetLinks.remove(link.id);
  proveEmail(user, keepsIdentities);
  // Has to follow `proveEmail`, which sets the password to null if the address was unproven and
  // would wipe the new one.
  users.patch(user.id, { password });
  // `proveEmail` ends the sessions only if the address was unproven, so they are ended here for
  // other users too.
  endSessions(user.id);
}
