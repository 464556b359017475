import { UserRole, type Language } from '../../contract/index.ts';
import { forgetSessions } from '../core/auth/sessions.ts';
import { dropSlug } from '../core/data/slugs.ts';
import { languageOf, users, type User } from '../core/data/users.ts';
import { event } from '../core/events.ts';
import { forgetResponses } from '../core/http/repeats.ts';
import { deleteOldNotices } from '../core/live/notify.ts';
import { forgetMails } from '../core/live/outbox.ts';
import { removePicture } from '../core/pictures.ts';

/** Emitted when an account is erased, for what other domains store about its owner alone. */
export const accountErased = event<[user: User]>();

/** The name of an erased account, in what others share with it. */
export const FORMER_PLAYER: Record<Language, string> = { en: 'Former player', vi: 'Người chơi cũ' };

/** What a new account doesn't have yet. */
export const EMPTY_PROFILE = {
  bio: null,
  image_id: null,
  gender: null,
  age_group: null,
  sport_level_ids: [],
  sport_position_ids: [],
  community_ids: [],
  active_community_id: null,
  devices: [],
  role: UserRole.Member,
  permissions: [],
  feature_flags: [],
  recent_sport_ids: [],
};

/**
 * Erases who the user is. Their id stays, since the results, chats and posts of others refer to it, and so do blocks,
 * which keep on hiding what they wrote.
 */
export function eraseAccount(user: User): void {
  accountErased.emit(user);
  forgetMails(user);
  deleteOldNotices();
  forgetSessions(user.id);
  forgetResponses(user.id);
  dropSlug('user', user.id);
  if (user.image_id) removePicture(user.image_id);
  users.patch(user.id, {
    ...EMPTY_PROFILE,
    name: FORMER_PLAYER[languageOf(user)],
    username: '',
    email: '',
    email_proven_at: null,
    password: null,
    referred_by: null,
  });
}
