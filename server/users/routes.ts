/*
 * Registers the HTTP endpoints for accounts, profiles, settings, relations and badges. A handler
 * first resolves the user in the path through one of the account helpers, which also decide
 * whether the viewer may act. It then checks the input and leaves the change to `users.patch` or
 * to functions of the neighboring modules. Many changes end with `publishUser`, so that the user's
 * clients reload the account.
 */
import {
  ErrorCode,
  FeatureFlags,
  MAX_LENGTH,
  PlayerAgeGroup,
  PlayerGender,
  UserNotificationKey,
  UserPermissions,
  UserRelationsType,
  UserRole,
  UserStatus,
} from '../../contract/index.ts';
import { checkedName, type Input, oneOf, orNull, shortText } from '../core/http/input.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import { clearBadge } from '../core/live/push.ts';
import { users, type User } from '../core/data/users.ts';
import { pictureIn } from '../core/pictures.ts';
import { isSelf, managesUsers, need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { publish } from '../core/live/publish.ts';
import { hashPassword } from '../core/auth/tokens.ts';
import { registerDevice } from './accounts.ts';
import {
  flagsOfCommunity,
  newChats,
  newClubThings,
  newFeedback,
  newNotices,
  newPosts,
  newStats,
} from './hooks.ts';
import {
  changeAccount,
  changeStatus,
  permissionsChanged,
  saveCommunities,
  savePortrait,
  saveSports,
} from './changes.ts';
import { accountRecord, relationsOf } from './records.ts';
import { addRelation, dropRelation } from './relations.ts';
import { checkedLocale, checkedPassword, toggled } from './rules.ts';

const LONGEST_TOKEN = 4096;

/** The user in the request path, who must be the viewer. */
function ownAccount(call: Call): User {
  // Returning the viewer needs no lookup, since the check has just shown that both ids are the
  // same.
  need(isSelf(call.viewer, call.id()));
  return call.viewer;
}

/** The user in the request path, for staff who manage users. Only an Admin may change an Admin's account. */
function managedAccount(call: Call): User {
  const { viewer } = call;
  // The permission is checked before the lookup, so a viewer without it is refused whether or not
  // the id exists.
  need(managesUsers(viewer));
  const user = users.get(call.id());
  if (!user) throw notFound();
  need(user.role !== UserRole.Admin || viewer.role === UserRole.Admin);
  return user;
}

/**
 * Owners pass without ManageUsers and without the Admin check. Everybody else goes through the
 * staff rules.
 */
const ownOrManagedAccount = (call: Call) =>
  isSelf(call.viewer, call.id()) ? call.viewer : managedAccount(call);

/**
 * Used for permissions, feature flags and status, which staff may change for others but not for
 * themselves.
 */
function otherManagedAccount(call: Call): User {
  need(!isSelf(call.viewer, call.id()));
  return managedAccount(call);
}

/** An absent list is kept, and null empties it. */
const listIn = (input: Input, key: string, held: readonly number[]) =>
  input.has(key) ? input.changedList('integers', key, [...held]) : held;

/**
 * Sends no account data, only the signal to load it again. Just the id is read, so a `user`
 * fetched before a patch will do.
 */
const publishUser = (user: User) => publish('load_user', {}, { users: [user.id] });

export function usersRoutes(on: Routes): void {
  on.get('/users/:id', (call) => accountRecord(ownOrManagedAccount(call), call.viewer));

  on.put(
    '/users/:id',
    async (call) => {
      // Checked before the slow hashing, so that a refused request doesn't cost a hash. The value
      // returned here becomes `password` in the next callback.
      ownOrManagedAccount(call);
      const password = call.input.text('password');
      // An absent or empty password becomes null and is not hashed.
      return password ? hashPassword(checkedPassword(password)) : null;
    },
    (call, password) => {
      // Looked up again, because the hash was awaited and the account or the viewer's rights may
      // have changed in the meantime.
      const user = ownOrManagedAccount(call);
      const { input, viewer, visitor } = call;
      const change = { email: input.text('email'), username: input.text('username'), password };
      changeAccount(user, change, viewer, visitor!.session);
      publishUser(user);
    },
  );

  on.put('/users/:id/profile', (call) => {
    const user = ownOrManagedAccount(call);
    const sent = call.input.fields({ name: 'text', bio: 'text', gender: 'text', age_group: 'text' });
    // An absent name keeps the present one, while a name that was sent must pass the check.
    const name = sent.name === undefined ? user.name : checkedName(sent.name);
    // Staff can change only the name of somebody else. Other fields they send are ignored. For
    // owners, a field that is absent is left out of the patch and so keeps its value.
    if (!isSelf(call.viewer, user.id)) users.patch(user.id, { name });
    else
      users.patch(user.id, {
        name,
        ...(sent.bio !== undefined && { bio: shortText(sent.bio, MAX_LENGTH.bio) }),
        ...(sent.gender !== undefined && { gender: orNull(PlayerGender, sent.gender) }),
        ...(sent.age_group !== undefined && { age_group: orNull(PlayerAgeGroup, sent.age_group) }),
      });
    publishUser(user);
  });

  on.withPicture.put(
    '/users/:id/avatar',
    async (call) => {
      // Ownership is settled before the picture is read, and once more when it is saved.
      ownAccount(call);
      // The key has to be present, but its value may be null, which is left to `pictureIn`.
      if (!call.input.has('data')) throw invalid(ErrorCode.MissingParameters);
      return pictureIn(call.input, 'data');
    },
    (call, sizes) => {
      savePortrait(ownAccount(call), sizes);
      publishUser(call.viewer);
    },
  );

  on.put('/users/:id/locale', (call) => {
    users.patch(ownAccount(call).id, { locale: checkedLocale(call.input.text('locale')) });
  });
  on.put('/users/:id/sports', (call) => {
    const user = ownAccount(call);
    saveSports(
      user,
      listIn(call.input, 'sport_level_ids', user.sport_level_ids),
      listIn(call.input, 'sport_position_ids', user.sport_position_ids),
    );
    publishUser(call.viewer);
  });
  on.put('/users/:id/communities', (call) => {
    const user = ownAccount(call);
    const { active_community_id } = call.input.fields({ active_community_id: 'integer' });
    // The list falls back to the one already held, so the active community can be changed without
    // sending `community_ids`.
    saveCommunities(user, listIn(call.input, 'community_ids', user.community_ids), active_community_id);
    publishUser(call.viewer);
  });
  on.put('/users/:id/terms', (call) => {
    users.patch(ownAccount(call).id, { terms_accepted_at: clock.now() });
    publishUser(call.viewer);
  });
  on.put('/users/:id/devices', (call) => {
    const device_id = call.input.key('device_id');
    if (!device_id) throw invalid(ErrorCode.MissingParameters);
    // `notification_token` has no default on purpose of the types below: absent stays undefined,
    // whereas an absent type or version becomes null.
    const {
      device_type = null,
      notification_token,
      app_ver = null,
    } = call.input.fields({
      device_type: 'key',
      notification_token: 'text',
      app_ver: 'key',
    });
    if (notification_token && notification_token.length > LONGEST_TOKEN) throw invalid('too_long');
    const { session } = call.visitor!;
    // The device is registered together with the session that made this request.
    registerDevice(ownAccount(call).id, { device_id, device_type, notification_token, app_ver, session });
  });

  on.put('/users/:id/permissions', (call) => {
    const user = otherManagedAccount(call);
    const permission = oneOf(UserPermissions, call.input.text('permission'));
    // Sending the same permission twice restores the first state, because the value is toggled.
    // The event carries what `patch` returns, not the `user` fetched above.
    permissionsChanged.emit(users.patch(user.id, { permissions: toggled(user.permissions, permission) }));
    publishUser(user);
  });
  on.put('/users/:id/feature-flags', (call) => {
    const user = otherManagedAccount(call);
    const flag = oneOf(FeatureFlags, call.input.text('featureFlag'));
    users.patch(user.id, { feature_flags: toggled(user.feature_flags, flag) });
    publishUser(user);
  });
  on.put('/users/:id/status', (call) => {
    changeStatus(otherManagedAccount(call), oneOf(UserStatus, call.input.integer('status')));
  });
  // The same change as a PUT of the Deleting status, but open to owners too. Staff still can't
  // delete an Admin unless they are one.
  on.del('/users/:id', (call) => changeStatus(ownOrManagedAccount(call), UserStatus.Deleting));

  on.get('/user/feature-flags', ({ viewer }) => {
    const community = viewer.active_community_id;
    // The set keeps a flag once if both the user and their community have it. Without an active
    // community only the user's own flags count.
    return [...new Set([...viewer.feature_flags, ...(community == null ? [] : flagsOfCommunity(community))])];
  });

  const switchTo = (isOn: boolean) => (call: Call) => {
    const user = ownAccount(call);
    const key = oneOf(UserNotificationKey, call.param('key'));
    // The key is taken out first in either case, so switching on twice leaves a single entry and
    // switching off an absent key changes nothing.
    const others = user.notifications.filter((held) => held !== key);
    users.patch(user.id, { notifications: isOn ? [...others, key] : others });
  };
  on.post('/users/:id/notifications/:key', switchTo(true));
  on.del('/users/:id/notifications/:key', switchTo(false));

  on.get('/users/:id/badges', (call) => {
    const { id } = ownAccount(call);
    // The timestamps are matched by position. For example, 100 and 200 give groups 100 and chat
    // 200, and the other four become 0.
    const [groups = 0, chat = 0, notifications = 0, feedback = 0, stats = 0, feed = 0] =
      call.input.integers('min_timestamps');
    // A new device sends no timestamp for these tabs. Count only recent items, not the whole history.
    const recently = clock.now() - 12 * 3600;
    // The first four use 0 as it is and then count from the beginning. For stats and feed, 0 is
    // falsy and is replaced by the time 43200 seconds ago.
    return {
      groups: newClubThings(id, groups),
      chat: newChats(id, chat),
      notifications: newNotices(id, notifications),
      feedback: newFeedback(id, feedback),
      stats: newStats(id, stats || recently),
      feed: newPosts(id, feed || recently),
    };
  });
  on.del('/users/:id/badge', (call) => clearBadge(ownAccount(call).id));

  on.get('/users/:id/relations', (call) => relationsOf(ownAccount(call).id));
  on.post('/users/:id/relations', (call) =>
    addRelation(
      ownAccount(call).id,
      oneOf(UserRelationsType, call.input.integer('type')),
      call.input.integer('target_user_id'),
    ),
  );
  on.del('/users/:id/relations', (call) =>
    dropRelation(
      ownAccount(call).id,
      oneOf(UserRelationsType, call.input.integer('type')),
      call.input.integer('target_user_id'),
    ),
  );
}
