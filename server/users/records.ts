/*
 * Builds what a client receives about an account: the record itself and the list of favorites and
 * blocks inside it. The record takes stored fields from the user, asks the hooks for coach
 * profiles and payment methods, and reads relations from the links. Who is looking decides some
 * fields, so the viewer is passed along with the user.
 */
import { UserPermissions, UserRelationsType, UserRole } from '../../contract/index.ts';
import { links } from '../core/data/links.ts';
import { isActive, type User } from '../core/data/users.ts';
import { pictureAddress } from '../core/pictures.ts';
import { isSelf, managesUsers, relationKind } from '../core/auth/permissions.ts';
import { coachProfilesOf, paymentMethodsOf } from './hooks.ts';

const ALL_PERMISSIONS = Object.values(UserPermissions);

interface Relation {
  user_id: number;
  type: UserRelationsType;
  target_user_id: number;
}

/** The user's favorites with an open account, and blocks in both directions. */
export function relationsOf(userId: number): Relation[] {
  // Turns the links that start at this user into relations, in the order of time that the query
  // asks for.
  const made = (type: UserRelationsType) =>
    links
      .of<number>(userId, relationKind(type), { order: 'time' })
      .map((link) => ({ user_id: userId, type, target_user_id: link.object_id }));
  // These links point at the user, so the other person goes in `user_id`. If 7 blocks 3, the list
  // for 3 holds user_id 7 and target_user_id 3.
  const against = links
    .people(relationKind(UserRelationsType.Block), userId)
    .map((by) => ({ user_id: by, type: UserRelationsType.Block, target_user_id: userId }));
  // Only favorites are filtered by open account. A block stays listed when the other account is
  // closed.
  const favorites = made(UserRelationsType.Favorite).filter((each) => isActive(each.target_user_id));
  return [...made(UserRelationsType.Block), ...against, ...favorites];
}

/** The full account, for the user and the staff. */
export function accountRecord(user: User, viewer: User) {
  // Payment methods go to the owner alone, and staff get an empty list. Status and feature flags
  // are added for viewers who manage users; for others the spread of `false` adds no keys at all.
  return {
    id: user.id,
    public_id: user.public_id,
    username: user.username,
    email: user.email,
    profile: {
      name: user.name,
      bio: user.bio,
      image_url: pictureAddress(user.image_id),
      gender: user.gender,
      age_group: user.age_group,
    },
    sports_levels_ids: user.sport_level_ids,
    sport_position_ids: user.sport_position_ids,
    community_ids: user.community_ids,
    active_community_id: user.active_community_id,
    locale: user.locale,
    notifications: user.notifications,
    last_seen: user.last_seen,
    terms_accepted_at: user.terms_accepted_at,
    referral_code: user.referral_code,
    role: user.role,
    // The app's own checks know only permissions.
    permissions: isSelf(viewer, user.id) && user.role === UserRole.Admin ? ALL_PERMISSIONS : user.permissions,
    relations: relationsOf(user.id),
    coaches: coachProfilesOf(user.id),
    payment_methods: isSelf(viewer, user.id) ? paymentMethodsOf(user.id) : [],
    stats: { recent_sport_ids: user.recent_sport_ids },
    created_at: user.created_at,
    ...(managesUsers(viewer) && { status: user.status, feature_flags: user.feature_flags }),
  };
}
