/*
 * Adds and removes favorites and blocks, stored as links from one user to another, and tells both
 * people to reload their lists.
 */
import { UserRelationsType, type UserRelationRecord } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import { links } from '../core/data/links.ts';
import { users } from '../core/data/users.ts';
import { relationKind } from '../core/auth/permissions.ts';
import { publish } from '../core/live/publish.ts';

const reloadBoth = (a: number, b: number) => publish('load_relations', {}, { users: [a, b] });

export function addRelation(
  userId: number,
  type: UserRelationsType,
  target: number | null,
): UserRelationRecord {
  // Nobody can relate to themselves, and the target must exist before a link to it is stored.
  if (target == null || target === userId) throw invalid();
  if (!users.get(target)) throw notFound();
  const record = { user_id: userId, type, target_user_id: target };
  // A repeated request returns the same record but keeps the first link's time and publishes
  // nothing.
  if (links.get(userId, relationKind(type), target)) return record;
  links.set(userId, relationKind(type), target, 1, clock.now());
  if (type === UserRelationsType.Block) {
    const favorite = relationKind(UserRelationsType.Favorite);
    // A block ends favorites in both directions, so neither person keeps the other as a favorite.
    links.drop(userId, favorite, target);
    links.drop(target, favorite, userId);
  }
  reloadBoth(userId, target);
  return record;
}

export function dropRelation(userId: number, type: UserRelationsType, target: number | null): void {
  if (target == null) throw invalid();
  links.drop(userId, relationKind(type), target);
  reloadBoth(userId, target);
}
