import { UserPermissions, UserRelationsType, UserRole } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { forgetWithDatabase } from '../data/db.ts';
import { forbidden } from '../http/errors.ts';
import { MARKS, type Joinable } from '../data/linkKinds.ts';
import { links } from '../data/links.ts';
import type { User } from '../data/users.ts';
import { sameText } from './tokens.ts';

/** The Admin role has every permission. */
export const may = (viewer: User, permission: UserPermissions) =>
  viewer.role === UserRole.Admin || viewer.permissions.includes(permission);

/** Throws a 403 unless `right` is true. `face` is added to the response body. */
export function need(right: boolean, face?: Record<string, unknown>): void {
  if (!right) throw forbidden(face);
}

export const isSelf = (viewer: User, userId: number) => viewer.id === userId;
export const managesUsers = (viewer: User) => may(viewer, UserPermissions.ManageUsers);

const BLOCK = 'block';
const FAVORITE = 'favorite';
export const relationKind = (type: UserRelationsType) =>
  type === UserRelationsType.Block ? BLOCK : FAVORITE;

/** Blocks apply in both directions. */
export const areBlocked = (a: number, b: number) =>
  a !== b && (links.get(a, BLOCK, b) != null || links.get(b, BLOCK, a) != null);

/** Everyone who has blocked, or is blocked by, this user. */
export function blockedFor(userId: number): Set<number> {
  return new Set([
    ...links.of<number>(userId, BLOCK).map((link) => link.object_id),
    ...links.people(BLOCK, userId),
  ]);
}

const DAY = 86400;
const linkAccessUntil = new Map<string, number>();
forgetWithDatabase(() => linkAccessUntil.clear());

interface Private {
  kind: Joinable;
  id: number | string;
  access_token: string | null;
  /** The object is public, or the viewer has access as a participant or through a club or tag. */
  isOpen: boolean;
  /** The object's clubs. Their former members can't use its link either, after being removed. */
  clubs?: readonly number[];
}

/**
 * Whether the viewer may open a meet, club or competition. A valid access token grants access for a day,
 * because later requests (live reloads, posts, lists) don't include it. Renewing the token revokes that
 * access.
 */
export function mayOpen(viewer: User, object: Private, token: string | null): boolean {
  if (object.isOpen || may(viewer, UserPermissions.PrivilegedAccess)) return true;
  if (!object.access_token) return false;
  const key = `${object.kind}.${object.id}.${object.access_token}.${viewer.id}`;
  if (token && sameText(token, object.access_token)) linkAccessUntil.set(key, clock.now() + DAY);
  return (
    (linkAccessUntil.get(key) ?? 0) > clock.now() &&
    !isLinkRevoked(viewer.id, object.kind, object.id) &&
    !object.clubs?.some((id) => wasRemoved(viewer.id, 'group', id))
  );
}

const UNINVITED = 1;
const REMOVED = 2;

/**
 * A removed user still has the access link. This disables it for that user only. `wasIn` is false for somebody
 * whose invitation was cancelled.
 */
export const revokeLink = (userId: number, kind: Joinable, id: number | string, wasIn = true) =>
  links.set(
    userId,
    MARKS[kind].removed,
    id,
    wasIn || wasRemoved(userId, kind, id) ? REMOVED : UNINVITED,
    clock.now(),
  );

/** Whether somebody in charge removed this user or cancelled their invitation. */
export const isLinkRevoked = (userId: number, kind: Joinable, id: number | string): boolean =>
  links.get(userId, MARKS[kind].removed, id) != null;

/** Whether somebody in charge removed this user, and nobody has let them in or invited them since. */
export const wasRemoved = (userId: number, kind: Joinable, id: number | string): boolean =>
  links.get(userId, MARKS[kind].removed, id)?.status === REMOVED;

export const restoreLink = (userId: number, kind: Joinable, id: number | string) =>
  links.drop(userId, MARKS[kind].removed, id);

/** Whether the request has the object's access token, in which case the response may include it. */
export const provesToken = (token: string | null, object: Pick<Private, 'access_token'>) =>
  token != null && object.access_token != null && sameText(token, object.access_token);
