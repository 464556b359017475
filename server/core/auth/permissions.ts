import { UserPermissions, UserRelationsType, UserRole } from '../../../contract/index.ts';
import { clock } from '../clock.ts';
import { forgetWithDatabase } from '../data/db.ts';
import { forbidden } from '../http/errors.ts';
import { links } from '../data/links.ts';
import type { User } from '../data/users.ts';
import { sameText } from './tokens.ts';

/** Role Admin may all that a permission opens. */
export const may = (viewer: User, permission: UserPermissions) =>
  viewer.role === UserRole.Admin || viewer.permissions.includes(permission);

/** Stops the call with 403 unless the right is there. */
export function need(right: boolean, face?: Record<string, unknown>): void {
  if (!right) throw forbidden(face);
}

export const isSelf = (viewer: User, userId: number) => viewer.id === userId;
export const managesUsers = (viewer: User) => may(viewer, UserPermissions.ManageUsers);

const BLOCK = 'block';
const FAVORITE = 'favorite';
export const relationKind = (type: UserRelationsType) =>
  type === UserRelationsType.Block ? BLOCK : FAVORITE;

/** Blocks work in both directions, whoever made them. */
export const areBlocked = (a: number, b: number) =>
  a !== b && (links.get(a, BLOCK, b) != null || links.get(b, BLOCK, a) != null);

/** Everybody whom this person does not see, and who does not see this person. */
export function blockedFor(userId: number): Set<number> {
  return new Set([
    ...links.of<number>(userId, BLOCK).map((link) => link.object_id),
    ...links.people(BLOCK, userId),
  ]);
}

const DAY = 86400;
const letIn = new Map<string, number>();
forgetWithDatabase(() => letIn.clear());

interface Private {
  kind: string;
  id: number | string;
  access_token: string | null;
  /** Public, or the viewer belongs to it by an own entry, a club or a tag. */
  isOpen: boolean;
}

/**
 * May this viewer open a meet, club or competition? Whoever came with the right token is let in for a day, since
 * live reloads, posts and lists come without it. A renewed token shuts the door again.
 */
export function mayOpen(viewer: User, object: Private, token: string | null): boolean {
  if (object.isOpen || may(viewer, UserPermissions.PrivilegedAccess)) return true;
  if (!object.access_token) return false;
  const key = `${object.kind}.${object.id}.${object.access_token}.${viewer.id}`;
  if (token && sameText(token, object.access_token)) letIn.set(key, clock.now() + DAY);
  return (letIn.get(key) ?? 0) > clock.now() && !links.get(viewer.id, revoked(object.kind), object.id);
}

const revoked = (kind: string) => `${kind} link revoked`;

/** Somebody who was removed still has the access link. It stops working for that user only. */
export const revokeLink = (userId: number, kind: string, id: number | string) =>
  links.set(userId, revoked(kind), id, 1, clock.now());

export const restoreLink = (userId: number, kind: string, id: number | string) =>
  links.drop(userId, revoked(kind), id);

/** The access token itself goes to whoever may hand it on, and back to whoever sent the right one. */
export const provesToken = (token: string | null, object: Pick<Private, 'access_token'>) =>
  token != null && object.access_token != null && sameText(token, object.access_token);
