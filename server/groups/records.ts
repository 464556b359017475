import {
  DenormalizedGroupScope,
  GroupTagVisibility,
  GroupUserStatus,
  GroupVisibility,
  type ClubCountsRecord,
  type ClubMediaRecord,
  type ClubMembershipRecord,
  type ClubRecord,
  type ClubTagRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { hashOf } from '../core/http/hash.ts';
import { users } from '../core/data/users.ts';
import { pictureAddress } from '../core/pictures.ts';
import { mediaItem } from '../media/index.ts';
import type { ClubAccess } from './access.ts';
import {
  competitionCountsOfClub,
  meetCountsOfClub,
  nextCompetitionOfClub,
  nextMeetOfClub,
  scheduleDaysOfClub,
} from './hooks.ts';
import {
  AROUND_CLUB,
  holdersOf,
  IN_CLUB,
  isIn,
  memberCount,
  memberships,
  membershipsOf,
  type Club,
  type ClubTag,
  type Membership,
} from './clubs.ts';
import { digest, part, sharedPart, type Part } from './scopeCache.ts';

const Scope = DenormalizedGroupScope;
const { Admin, Request } = GroupUserStatus;
/** How long cached member names are used, in seconds. Renaming a user doesn't invalidate the club's cache. */
const NAMES_TTL = 600;

export const ownMembershipRecord = (own: Membership): ClubMembershipRecord => ({
  user_id: own.user_id,
  status: own.status,
  is_mute: own.is_mute,
  is_pinned: own.is_pinned,
  is_active: own.is_active,
  joined_at: own.joined_at,
});

/** Masks the member's private settings. */
export const membershipRecord = (membership: Membership): ClubMembershipRecord => ({
  ...ownMembershipRecord(membership),
  is_pinned: false,
  is_active: true,
});

/** Tags can say who has paid. Outsiders need their names only, which say for whom an activity is. */
export const seesTagHolders = ({ own, isAdmin }: ClubAccess): boolean => isAdmin || isIn(own);

export function tagRecord(club: Club, tag: ClubTag, hasHolders = true): ClubTagRecord {
  const holders = hasHolders ? holdersOf(tag) : [];
  return {
    id: tag.id,
    group_id: club.id,
    tag: tag.tag,
    visibility: tag.visibility,
    order: tag.order,
    users: holders.map(({ user_id, expired_at }) => ({
      user_id,
      name: users.get(user_id)?.name ?? '',
      expired_at,
    })),
    counts: { users: holders.length },
  };
}

/** Restricted tags are visible only to admins and to their holders. */
export const tagsFor = ({ club, viewer, isAdmin }: ClubAccess): ClubTag[] =>
  club.tags.filter(
    (tag) =>
      isAdmin ||
      tag.visibility === GroupTagVisibility.All ||
      holdersOf(tag).some(({ user_id }) => user_id === viewer.id),
  );

export const mediaRecords = (club: Club): ClubMediaRecord[] =>
  club.media.flatMap(({ id, is_cover }) => {
    const media = mediaItem(id);
    return media ? [{ media, is_cover }] : [];
  });

/** Puts the viewer's own unmasked membership into the shared, cached member list. */
function withOwn({ value, hash }: Part<ClubMembershipRecord[]>, own: Membership | null) {
  if (!own || own.status === GroupUserStatus.Denied) return { value, hash };
  const record = ownMembershipRecord(own);
  const index = value.findIndex(({ user_id }) => user_id === own.user_id);
  return {
    value: value.toSpliced(index < 0 ? value.length : index, 1, record),
    hash: digest([hash, record]),
  };
}

function people({ club, own, isHandler, isInside }: ClubAccess): Part<ClubMembershipRecord[]> {
  const status = !isInside ? [Admin] : isHandler ? AROUND_CLUB : IN_CLUB;
  const list = () => membershipsOf(club.id, status).map(membershipRecord);
  return withOwn(sharedPart(club, `people ${status}`, list), own);
}

function tags(access: ClubAccess): Part<ClubTagRecord[]> {
  if (!access.isInside) return part([]);
  const { club } = access;
  const visible = tagsFor(access);
  const ends = visible.flatMap((tag) => holdersOf(tag).map(({ expired_at }) => expired_at ?? Infinity));
  const until = ends.reduce((a, b) => Math.min(a, b), clock.now() + NAMES_TTL);
  const ids = visible.map(({ id }) => id);
  const hasHolders = seesTagHolders(access);
  const list = () => visible.map((tag) => tagRecord(club, tag, hasHolders));
  return sharedPart(club, `tags ${ids} ${hasHolders}`, list, until);
}

function counts({ club, viewer, isHandler, isInside }: ClubAccess): ClubCountsRecord {
  const meets = isInside ? meetCountsOfClub(club.id, viewer) : null;
  const competitions = isInside ? competitionCountsOfClub(club.id, viewer) : null;
  return {
    members: memberCount(club.id),
    active_meets: meets?.active ?? 0,
    past_meets: meets?.past ?? 0,
    active_competitions: competitions?.active ?? 0,
    past_competitions: competitions?.past ?? 0,
    new_requests: isHandler ? memberships.count({ group_id: club.id, status: Request }) : 0,
    schedule_days: isInside ? scheduleDaysOfClub(club.id, viewer) : [],
  };
}

function nextActivity({ club, viewer, own }: ClubAccess) {
  if (club.visibility === GroupVisibility.Private && !isIn(own)) return null;
  const next = [nextMeetOfClub(club.id, viewer), nextCompetitionOfClub(club.id, viewer)];
  const [first] = next.filter((it) => it != null).toSorted((a, b) => a.start_datetime - b.start_datetime);
  return first ? { name: first.name, start_datetime: first.start_datetime } : null;
}

/** Each scope's response key and builder. */
const PARTS = {
  [Scope.User]: { key: 'user', make: ({ own }) => part(own && ownMembershipRecord(own)) },
  [Scope.Users]: { key: 'users', make: people },
  [Scope.Admins]: {
    key: 'admins',
    make: (access) => people({ ...access, own: adminOf(access), isInside: false }),
  },
  [Scope.Tags]: { key: 'tags', make: tags },
  [Scope.Counts]: { key: 'counts', make: (access) => part(counts(access)) },
  [Scope.Media]: { key: 'media', make: (access) => part(pictures(access, false)) },
  [Scope.CoverMedia]: { key: 'cover_media', make: (access) => part(pictures(access, true)) },
  [Scope.NextActivity]: { key: 'next_activity', make: (access) => part(nextActivity(access)) },
  [Scope.Integrations]: { key: 'integrations', make: ({ club }) => part(club.integrations) },
} satisfies Partial<
  Record<DenormalizedGroupScope, { key: keyof ClubRecord; make: (access: ClubAccess) => Part<unknown> }>
>;

const adminOf = ({ own }: ClubAccess) => (own?.status === Admin ? own : null);
const pictures = ({ club, isInside }: ClubAccess, covers: boolean) =>
  isInside || covers ? mediaRecords(club).filter(({ is_cover }) => is_cover === covers) : [];

function basics({ club, own, isAdmin }: ClubAccess): Omit<ClubRecord, 'hash'> {
  return {
    id: club.id,
    name: club.name,
    type: club.type,
    ref_code: club.ref_code,
    slug: club.slug,
    description: club.description,
    image_url: pictureAddress(club.image_id),
    community_id: club.community_id,
    sport_id: club.sport_id,
    sport_level_id: club.sport_level_id,
    visibility: club.visibility,
    gate_type: club.gate_type,
    create_meet_permission: club.create_meet_permission,
    enable_forum: club.enable_forum,
    enable_chat: club.enable_chat,
    enable_auto_approval: club.enable_auto_approval,
    payment_info: isAdmin || isIn(own) ? club.payment_info : null,
    created_at: club.created_at,
    updated_at: club.updated_at,
  };
}

/** A club as this viewer may see it. The ScheduleDays scope is returned as part of Counts. */
export function clubRecord(access: ClubAccess, scopes: readonly string[]): ClubRecord {
  const shown = basics(access);
  const record: Record<string, unknown> = { ...shown };
  const hashes: Record<string, string> = {};
  const wanted = scopes.includes(Scope.ScheduleDays) ? [...scopes, Scope.Counts] : scopes;
  for (const scope of new Set(wanted)) {
    if (!Object.hasOwn(PARTS, scope)) continue;
    const { key, make } = PARTS[scope as keyof typeof PARTS];
    const { value, hash } = make(access);
    record[key] = value;
    hashes[scope] = hash;
  }
  // Hash the parts' hashes, so that long lists are not serialised again.
  const hash = hashOf('clubs', access.club.id, access.viewer, scopes, { ...shown, hashes });
  return { ...record, hashes, hash } as unknown as ClubRecord;
}
