import {
  GroupCreateMeetPermission,
  GroupGateType,
  GroupType,
  GroupUserStatus,
  GroupVisibility,
  UserPermissions,
  type RefusedClubRecord,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { forbidden, notFound } from '../core/http/errors.ts';
import type { User } from '../core/data/users.ts';
import { pictureAddress } from '../core/pictures.ts';
import { may, mayOpen, need } from '../core/auth/permissions.ts';
import { sameText, signature } from '../core/auth/tokens.ts';
import { CLUB, clubs, isIn, membershipOf, type Club, type Membership } from './clubs.ts';

/** One club as one person stands to it. */
export interface Sight {
  club: Club;
  viewer: User;
  own: Membership | null;
  isAdmin: boolean;
  /** Answers requests and invites. */
  isHandler: boolean;
  /** Sees members and activities. An invitation or a request opens the front page of a private club only. */
  isInside: boolean;
}

export function isClubAdmin(viewer: User, club: Club): boolean {
  if (club.type === GroupType.External) return may(viewer, UserPermissions.ManageExternalClub);
  return membershipOf(club.id, viewer.id)?.status === GroupUserStatus.Admin;
}

export function mayCreateMeet(viewer: User, club: Club): boolean {
  if (isClubAdmin(viewer, club)) return true;
  return (
    club.type === GroupType.Standard &&
    club.create_meet_permission === GroupCreateMeetPermission.AdminMember &&
    isIn(membershipOf(club.id, viewer.id))
  );
}

/** The front page at least: for whoever has found the club by its code, or will find the door closed. */
export function glance(viewer: User, club: Club, token: string | null = null): Sight {
  const own = membershipOf(club.id, viewer.id);
  const isAdmin = isClubAdmin(viewer, club);
  const isMember = isIn(own);
  const isOpen = club.visibility === GroupVisibility.Public || isMember || isAdmin;
  const { id, access_token } = club;
  const isInside = mayOpen(viewer, { kind: CLUB, id, access_token, isOpen }, token);
  const isHandler = isAdmin || (isMember && club.gate_type === GroupGateType.MemberGated);
  return { club, viewer, own, isAdmin, isHandler, isInside };
}

/** Null for a closed door. */
export function lookAt(viewer: User, club: Club, token: string | null = null): Sight | null {
  const sight = glance(viewer, club, token);
  const isExpected = sight.own != null && sight.own.status !== GroupUserStatus.Denied;
  return sight.isInside || isExpected ? sight : null;
}

/** What everybody may know of a private club. */
function publicFace(club: Club): RefusedClubRecord {
  const { id, name, visibility, sport_id, community_id } = club;
  const image_url = pictureAddress(club.image_id);
  return { not_authorized: true, id, name, visibility, sport_id, community_id, image_url };
}

export function existing(id: number): Club {
  const club = clubs.get(id);
  if (!club) throw notFound();
  return club;
}

export function open(viewer: User, club: Club, token: string | null = null): Sight {
  const sight = lookAt(viewer, club, token);
  if (!sight) throw forbidden({ ...publicFace(club) });
  return sight;
}

export function openInside(viewer: User, club: Club, token: string | null = null): Sight {
  const sight = open(viewer, club, token);
  if (!sight.isInside) throw forbidden({ ...publicFace(club) });
  return sight;
}

/** Whoever knows the club's code may ask to join, but not look inside: good for that one person, and for no link. */
export const passToAsk = (viewer: User, club: Club) => signature(`ask club ${club.id} ${viewer.id}`);

export const mayAsk = (viewer: User, club: Club, token: string | null): boolean =>
  (token != null && sameText(token, passToAsk(viewer, club))) || lookAt(viewer, club, token) != null;

/** The club in the path, with its administrator looking at it. */
export function administered(call: Call): Sight {
  const sight = open(call.viewer, existing(call.id()));
  need(sight.isAdmin);
  return sight;
}

export const seen = (call: Call): Sight =>
  open(call.viewer, existing(call.id()), call.input.text('access_token'));

export const seenInside = (call: Call): Sight =>
  openInside(call.viewer, existing(call.id()), call.input.text('access_token'));
