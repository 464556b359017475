import {
  communitiesById,
  ContentChannelParticipantRole,
  ContentChannelType,
  GroupUserStatus,
  sportsById,
  UserPermissions,
  type ContentChannelRecord,
  type Id,
} from '../../contract/index.ts';
import { sportOfLevel } from '../core/catalogue.ts';
import { withHash } from '../core/http/hash.ts';
import { links } from '../core/data/links.ts';
import type { User } from '../core/data/users.ts';
import { pictureAddress } from '../core/pictures.ts';
import { may } from '../core/auth/permissions.ts';
import { CLUB, clubs, isIn, clubAccessOrNull } from '../groups/index.ts';
import { competitionFeed, competitionsInFeedOf } from './hooks.ts';
import { feedOf, type Feed, type FeedSource } from './stored.ts';

const { Competition, Group, Sport, SportRegion, Zumaro } = ContentChannelType;
const { Contributor, Owner, Subscriber } = ContentChannelParticipantRole;

interface FeedRole {
  /** Null for a non-member, who can read only public posts. */
  role: ContentChannelParticipantRole | null;
  name?: string;
  image_id?: string | null;
  privacy?: number;
  /** Used to filter a user's combined feed by sport. */
  sport_id: Id | null;
}

/** A feed together with the viewer's role in it. */
export interface FeedAccess extends FeedRole {
  feed: Feed;
  viewer: User;
}

const staffOr = (viewer: User, role: ContentChannelParticipantRole) =>
  may(viewer, UserPermissions.ManageContent) ? Owner : role;

function inClub({ group_id }: FeedSource, viewer: User): FeedRole | null {
  const club = clubs.get(group_id ?? 0);
  const access = club && clubAccessOrNull(viewer, club);
  if (!club?.enable_forum || !access?.isInside) return null;
  const { name, image_id, visibility: privacy, sport_id } = club;
  const asMember = access.own?.is_mute ? Subscriber : Contributor;
  return {
    role: access.isAdmin ? Owner : isIn(access.own) ? asMember : null,
    name,
    image_id,
    privacy,
    sport_id,
  };
}

function inCompetition({ competition_id }: FeedSource, viewer: User): FeedRole | null {
  const competition = competitionFeed(competition_id ?? '', viewer);
  if (!competition) return null;
  const { isAdmin, isApproved, ...about } = competition;
  return {
    role: isAdmin ? Owner : isApproved ? Contributor : null,
    ...about,
  };
}

/** Anyone may post in a sport's feed. */
const inSport = ({ sport_id }: FeedSource, viewer: User): FeedRole | null =>
  sportsById.has(sport_id ?? 0) ? { role: staffOr(viewer, Contributor), sport_id: sport_id! } : null;

const regions = new Set(Array.from(communitiesById.values(), ({ region }) => region));

const ROLES: Partial<Record<ContentChannelType, (of: FeedSource, viewer: User) => FeedRole | null>> = {
  [Group]: inClub,
  [Competition]: inCompetition,
  [Sport]: inSport,
  [SportRegion]: (of, viewer) => (regions.has(of.region ?? '') ? inSport(of, viewer) : null),
  [Zumaro]: (_of, viewer) => ({ role: staffOr(viewer, Subscriber), sport_id: null }),
};

/** Null if the feed doesn't exist or is inaccessible to the viewer. */
export function feedAccess(source: FeedSource, viewer: User): FeedAccess | null {
  const own = ROLES[source.type]?.(source, viewer);
  const feed = own && feedOf(source);
  return feed ? { feed, viewer, ...own } : null;
}

/** The feeds of a user's clubs, competitions, sports and regions, and the app's news feed. */
export function accessibleFeeds(viewer: User): FeedAccess[] {
  const inside = { status: [GroupUserStatus.Admin, GroupUserStatus.Member] };
  const sports = new Set(viewer.sport_level_ids.map((level) => sportOfLevel(level)!.id));
  const around = new Set(viewer.community_ids.map((id) => communitiesById.get(id)!.region));
  const sources: FeedSource[] = [
    ...links.of<Id>(viewer.id, CLUB, inside).map((link) => ({ type: Group, group_id: link.object_id })),
    ...competitionsInFeedOf(viewer.id).map((competition_id) => ({ type: Competition, competition_id })),
    ...Array.from(sports, (sport_id) => ({ type: Sport, sport_id })),
    ...Array.from(sports, (sport_id) =>
      Array.from(around, (region) => ({ type: SportRegion, sport_id, region })),
    ).flat(),
    { type: Zumaro },
  ];
  return sources.map((source) => feedAccess(source, viewer)).filter((access) => access != null);
}

export function feedRecord({
  feed,
  viewer,
  role,
  name,
  image_id,
  privacy,
}: FeedAccess): ContentChannelRecord {
  const { id: channel_id, key: _key, ...of } = feed;
  const record = {
    channel_id,
    ...of,
    name: name ?? null,
    logo_url: pictureAddress(image_id ?? null),
    privacy: privacy ?? null,
    user_id: null,
    user_participant: role && { role },
  };
  return withHash('feeds', feed.id, viewer, [], record);
}
