import { randomUUID } from 'node:crypto';
import { communitiesById, ErrorCode, UserRole, UserStatus } from '../../contract/index.ts';
import { event } from '../core/events.ts';
import { sportOfLevel, sportOfPosition } from '../core/catalogue.ts';
import { clock } from '../core/clock.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { jobs } from '../core/jobs.ts';
import { links } from '../core/data/links.ts';
import { languageOf, users, type User } from '../core/data/users.ts';
import { removePicture, storePicture, type Picture } from '../core/pictures.ts';
import { isSelf, need } from '../core/auth/permissions.ts';
import { endSessions } from '../core/auth/sessions.ts';
import { takeSlug } from '../core/data/slugs.ts';
import { publish } from '../core/live/publish.ts';
import { accountOf } from './accounts.ts';
import { eraseAccount } from './erasure.ts';
import { activeAmong, checkedEmail } from './rules.ts';
import { sendMail } from '../core/live/outbox.ts';

/** Emitted when an account is blocked, deleted or restored. */
export const statusChanged = event<[user: User]>();

/** Emitted when a user gets or loses a permission. */
export const permissionsChanged = event<[user: User]>();

interface AccountChange {
  email: string | null;
  username: string | null;
  /** A hash from `hashPassword`. */
  password: string | null;
}

/** `session` is the viewer's own, which stays signed in when the password changes. */
export function changeAccount(user: User, change: AccountChange, viewer: User, session: string): void {
  const { username, password } = change;
  if (!change.email && !username && !password) throw invalid(ErrorCode.MissingParameters);
  const isOwn = isSelf(viewer, user.id);
  const isAdmin = viewer.role === UserRole.Admin;
  need(!password || isOwn || isAdmin);
  if (change.email && change.email !== user.email) {
    const email = checkedEmail(change.email);
    const holder = accountOf(email);
    if (holder && holder.id !== user.id) throw invalid(ErrorCode.EmailAlreadyExists);
    if (email !== user.email) {
      // Controlling the email address allows a password reset, and so grants the account's permissions.
      need(!user.permissions.length || isOwn || isAdmin);
      users.patch(user.id, { email, email_proven_at: null });
      // To the old address: with a typo in the new one, they can't log in any more.
      const [title, body] = EMAIL_CHANGED[languageOf(user)](user.name);
      sendMail(user, title!, body!);
      if (!isOwn) endSessions(user.id);
    }
  }
  if (username) {
    takeSlug(username, 'user', user.id, 'username_taken');
    users.patch(user.id, { username });
  }
  if (password) {
    users.patch(user.id, { password });
    endSessions(user.id, session);
  }
}

const EMAIL_CHANGED = {
  en: (name: string) => [
    'Your email address was changed',
    `Hi ${name},\n\nYour Zumaro account has a new email address. If you didn't ask for this, or can't log in with it, reply to this email and we'll put it right.`,
  ],
  vi: (name: string) => [
    'Địa chỉ email của bạn đã được đổi',
    `Chào ${name},\n\nTài khoản Zumaro của bạn có địa chỉ email mới. Nếu bạn không yêu cầu đổi, hoặc không đăng nhập được bằng địa chỉ đó, hãy trả lời email này để chúng tôi giúp bạn.`,
  ],
} as const;

const RESTORED = {
  en: (name: string) => ['Your account is back', `Hi ${name},\n\nYour account is back. Log in as before.`],
  vi: (name: string) => [
    'Tài khoản của bạn đã được khôi phục',
    `Chào ${name},\n\nTài khoản của bạn đã được khôi phục. Bạn đăng nhập như trước nhé.`,
  ],
} as const;

export function savePortrait(user: User, sizes: readonly Picture[] | null): void {
  // Each picture gets a new id, because clients cache picture URLs forever.
  const image_id = sizes && randomUUID();
  if (sizes && image_id) storePicture(image_id, sizes);
  if (user.image_id) removePicture(user.image_id);
  users.patch(user.id, { image_id });
}

/** Keeps one level per sport (the last wins), and drops positions of sports that have no level. */
export function saveSports(user: User, levels: readonly number[], positions: readonly number[]): void {
  const bySport = new Map<number, number>();
  for (const level of levels) {
    const sport = sportOfLevel(level);
    if (!sport) throw invalid();
    bySport.delete(sport.id);
    bySport.set(sport.id, level);
  }
  const sport_position_ids = [...new Set(positions)].filter((id) =>
    bySport.has(sportOfPosition(id)?.id ?? 0),
  );
  updateLinks(users.patch(user.id, { sport_level_ids: [...bySport.values()], sport_position_ids }));
}

export function saveCommunities(user: User, ids: readonly number[], active: number | null | undefined): void {
  const community_ids = [...new Set(ids)];
  if (!community_ids.every((id) => communitiesById.has(id))) throw invalid();
  const active_community_id = activeAmong(community_ids, active, user.active_community_id);
  updateLinks(users.patch(user.id, { community_ids, active_community_id }));
}

/** Updates the user's community and sport links, used for counts and search. Inactive accounts have none. */
function updateLinks(user: User): void {
  const isActive = user.status === UserStatus.Active;
  links.replaceOf(user.id, 'community', isActive ? user.community_ids : []);
  links.replaceOf(
    user.id,
    'sport',
    isActive ? user.sport_level_ids.map((level) => sportOfLevel(level)!.id) : [],
  );
}

const DAY = 86400;
const RESTORABLE = 30 * DAY;

/** Until it runs, staff can restore the account. */
export const erasure = jobs.define<number>('erasure of an account', (id) => {
  const user = users.get(id);
  if (user?.status === UserStatus.Deleting) changeStatus(user, UserStatus.Deleted);
});

export function changeStatus(user: User, status: UserStatus): void {
  if (user.status === status) return;
  if (user.status === UserStatus.Deleted) throw conflict('account_erased');
  const changed = users.patch(user.id, { status });
  if (status !== UserStatus.Active) endSessions(user.id);
  updateLinks(changed);
  statusChanged.emit(changed);
  if (status === UserStatus.Active) {
    const [title, body] = RESTORED[languageOf(user)](user.name);
    sendMail(user, title!, body!);
  }
  if (status === UserStatus.Deleting) erasure.book(user.id, clock.now() + RESTORABLE);
  if (status === UserStatus.Deleted) eraseAccount(changed);
  publish('load_user', {}, { users: [user.id] });
}
