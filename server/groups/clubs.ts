import {
  GroupUserStatus,
  type ClubIntegrationRecord,
  type GroupCreateMeetPermission,
  type GroupGateType,
  type GroupTagVisibility,
  type GroupType,
  type GroupVisibility,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { collection, type Frozen } from '../core/data/db.ts';
import { links } from '../core/data/links.ts';
import { isActive } from '../core/data/users.ts';

interface TagDocument {
  id: string;
  tag: string;
  visibility: GroupTagVisibility;
  order: number;
  /** The tag's holders. A null `expired_at` never expires. Expired entries are kept, but hidden. */
  users: { user_id: number; expired_at: number | null }[];
}

/** What the club editor sets. */
export interface ClubSettings {
  name: string;
  description: string | null;
  slug: string;
  community_id: number;
  sport_id: number;
  /** Null: all levels. */
  sport_level_id: number | null;
  visibility: GroupVisibility;
  gate_type: GroupGateType;
  create_meet_permission: GroupCreateMeetPermission;
  enable_forum: boolean;
  enable_chat: boolean;
  enable_auto_approval: boolean;
}

interface ClubDocument extends ClubSettings {
  id: number;
  type: GroupType;
  image_id: string | null;
  payment_info: string | null;
  ref_code: string;
  /** Null after the access link was revoked. */
  access_token: string | null;
  /** Sorted by `order`. */
  tags: TagDocument[];
  /** The first cover is the one displayed. */
  media: { id: string; is_cover: boolean }[];
  integrations: ClubIntegrationRecord[];
  created_at: number;
  /** Updated by any activity in the club. */
  updated_at: number;
}

interface MembershipDocument {
  /** "<club>.<user>" */
  id: string;
  group_id: number;
  user_id: number;
  status: GroupUserStatus;
  is_mute: boolean;
  /** These two are private to the member. */
  is_pinned: boolean;
  is_active: boolean;
  /** When the user joined, was invited or requested to join. */
  joined_at: number;
}

export type Club = Frozen<ClubDocument>;
export type ClubTag = Frozen<TagDocument>;
export type Membership = Frozen<MembershipDocument>;

export const clubs = collection<ClubDocument>('clubs', {
  numbered: true,
  hashed: true,
  indexes: ['ref_code', 'updated_at', ['community_id', 'updated_at'], 'sport_id', 'type'],
});

export const memberships = collection<MembershipDocument>('memberships', {
  indexes: [['group_id', 'status'], 'joined_at'],
  parent: { of: clubs, by: 'group_id' },
});

/** The `links` kind for clubs. */
export const CLUB = 'group';

const { Admin, Member, Invited, Request } = GroupUserStatus;
export const IN_CLUB: readonly GroupUserStatus[] = [Admin, Member];
/** Every status except Denied. */
export const AROUND_CLUB: readonly GroupUserStatus[] = [Admin, Member, Invited, Request];

export const isIn = (membership: { status: GroupUserStatus } | null | undefined): boolean =>
  membership != null && IN_CLUB.includes(membership.status);

export const membershipOf = (clubId: number, userId: number): Membership | null =>
  memberships.get(`${clubId}.${userId}`);

export const memberCount = (clubId: number) => memberships.count({ group_id: clubId, status: IN_CLUB });

/** Oldest membership first. */
export const membershipsOf = (clubId: number, status: readonly GroupUserStatus[]): Membership[] =>
  memberships.where({ group_id: clubId, status }, { order: 'joined_at' });

/** An admin other than this user, who can look after the club. */
export const otherAdminOf = (clubId: number, userId: number): number | null =>
  membershipsOf(clubId, [Admin]).find(({ user_id }) => user_id !== userId && isActive(user_id))?.user_id ??
  null;

/** The tag's unexpired holders. */
export const holdersOf = (tag: ClubTag) =>
  tag.users.filter(({ expired_at }) => expired_at == null || expired_at > clock.now());

/** Whether the user is a member and, if tags are given, has one of them. */
export const isMemberWith = (clubId: number, userId: number, tagIds: readonly string[]): boolean =>
  isIn(membershipOf(clubId, userId)) &&
  (!tagIds.length ||
    (clubs.get(clubId)?.tags ?? []).some(
      (tag) => tagIds.includes(tag.id) && holdersOf(tag).some(({ user_id }) => user_id === userId),
    ));

/** The members' ids. With `tagIds`, only those who have one of these tags. */
export function membersOf(clubId: number, tagIds: readonly string[] = []): number[] {
  const members = links.people(CLUB, clubId, IN_CLUB);
  if (!tagIds.length) return members;
  const tags = clubs.get(clubId)?.tags.filter(({ id }) => tagIds.includes(id)) ?? [];
  const holders = new Set(tags.flatMap(holdersOf).map(({ user_id }) => user_id));
  return members.filter((id) => holders.has(id));
}
