import {
  administersClub,
  createsClubMeets,
  GroupUserStatus,
  GroupVisibility,
  handlesClubRequests,
  MOST_HOSTING_CLUBS,
  UserPermissions,
  type ClubRole,
  type Id,
  type RefusedClubRecord,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { forbidden, invalid, notFound } from '../core/http/errors.ts';
import { atMost, Input } from '../core/http/input.ts';
import type { User } from '../core/data/users.ts';
import { pictureAddress } from '../core/pictures.ts';
import { may, mayOpen, need } from '../core/auth/permissions.ts';
import { sameText, signature } from '../core/auth/tokens.ts';
import { CLUB, clubs, isIn, membershipOf, type Club, type Membership } from './clubs.ts';

/** A club together with the viewer's permissions in it. */
export interface ClubAccess {
  club: Club;
  viewer: User;
  own: Membership | null;
  isAdmin: boolean;
  /** May handle join requests and invite users. */
  isHandler: boolean;
  /**
   * May see members and activities. In a private club, an invitation or request grants only the front page.
   */
  isInside: boolean;
}

const roleIn = (viewer: User, { id, type }: Club): ClubRole => ({
  type,
  status: membershipOf(id, viewer.id)?.status ?? null,
  managesExternalClubs: may(viewer, UserPermissions.ManageExternalClub),
});

export const isClubAdmin = (viewer: User, club: Club): boolean => administersClub(roleIn(viewer, club));

export const mayCreateMeet = (viewer: User, club: Club): boolean =>
  createsClubMeets(roleIn(viewer, club), club.create_meet_permission);

/** Reads the host clubs of a meet or competition, each at most once. `key` is the field with the club's id. */
export function hostClubsIn(records: readonly Record<string, unknown>[], key: string) {
  const ids = new Set<Id>();
  return atMost(records, MOST_HOSTING_CLUBS).map((sent) => {
    const link = new Input(sent);
    const club = clubs.get(link.integer(key) ?? 0);
    if (!club || ids.has(club.id)) throw invalid();
    ids.add(club.id);
    return { club, link };
  });
}

/** The viewer's permissions, without requiring access. Used for lookups by code, and by `clubAccessOrNull`. */
export function clubAccessFor(viewer: User, club: Club, token: string | null = null): ClubAccess {
  const own = membershipOf(club.id, viewer.id);
  const isAdmin = isClubAdmin(viewer, club);
  const isMember = isIn(own);
  const isOpen = club.visibility === GroupVisibility.Public || isMember || isAdmin;
  const { id, access_token } = club;
  const isInside = mayOpen(viewer, { kind: CLUB, id, access_token, isOpen }, token);
  const isHandler = handlesClubRequests(roleIn(viewer, club), club.gate_type);
  return { club, viewer, own, isAdmin, isHandler, isInside };
}

/** Null if the viewer has no access to the club. */
export function clubAccessOrNull(viewer: User, club: Club, token: string | null = null): ClubAccess | null {
  const access = clubAccessFor(viewer, club, token);
  const isExpected = access.own != null && access.own.status !== GroupUserStatus.Denied;
  return access.isInside || isExpected ? access : null;
}

/** The public fields of a private club. */
function publicFields(club: Club): RefusedClubRecord {
  const { id, name, visibility, sport_id, community_id } = club;
  const image_url = pictureAddress(club.image_id);
  return { not_authorized: true, id, name, visibility, sport_id, community_id, image_url };
}

export function existingClub(id: number): Club {
  const club = clubs.get(id);
  if (!club) throw notFound();
  return club;
}

/** Somebody who has declined an invitation may still come back and ask to join, but no list shows them the club. */
const opensFrontPage = ({ isInside, own }: ClubAccess): boolean => isInside || own != null;

export function requireClubFrontPage(viewer: User, club: Club, token: string | null = null): ClubAccess {
  const access = clubAccessFor(viewer, club, token);
  if (!opensFrontPage(access)) throw forbidden({ ...publicFields(club) });
  return access;
}

export function requireClubInside(viewer: User, club: Club, token: string | null = null): ClubAccess {
  const access = requireClubFrontPage(viewer, club, token);
  if (!access.isInside) throw forbidden({ ...publicFields(club) });
  return access;
}

/** A per-user token, issued to someone who knows the club's code. It allows a join request but no access. */
export const joinRequestToken = (viewer: User, club: Club) => signature(`ask club ${club.id} ${viewer.id}`);

export const mayAskToJoin = (viewer: User, club: Club, token: string | null): boolean =>
  (token != null && sameText(token, joinRequestToken(viewer, club))) ||
  opensFrontPage(clubAccessFor(viewer, club, token));

/** The club in the request path. Throws unless the viewer is its admin. */
export function administeredClub(call: Call): ClubAccess {
  const access = requireClubFrontPage(call.viewer, existingClub(call.id()));
  need(access.isAdmin);
  return access;
}

/** Also for users who are invited or have asked to join. */
export const clubFrontPage = (call: Call): ClubAccess =>
  requireClubFrontPage(call.viewer, existingClub(call.id()), call.input.text('access_token'));

/** For members, and for anybody in a public club. */
export const clubInside = (call: Call): ClubAccess =>
  requireClubInside(call.viewer, existingClub(call.id()), call.input.text('access_token'));
