import {
  communitiesById,
  namesOfCommunity,
  CompetitionPrivacy,
  CompetitionStatus,
  GroupVisibility,
  MeetPrivacy,
  MeetStatus,
  SearchReferenceType,
  UserStatus,
  type Id,
  type SearchResultRecord,
  type Uuid,
} from '../../contract/index.ts';
import { clubsIn } from '../app/index.ts';
import { coaches } from '../coaches/index.ts';
import { competitions, isAdminOf, maySeeCompetition, participantOf } from '../competitions/index.ts';
import { clock } from '../core/clock.ts';
import { links } from '../core/data/links.ts';
import { users, type User } from '../core/data/users.ts';
import { pictureAddress } from '../core/pictures.ts';
import { blockedFor, managesUsers } from '../core/auth/permissions.ts';
import { clubs, clubAccessOrNull } from '../groups/index.ts';
import { entryOf, isHostOf, maySeeMeet, meets } from '../meets/index.ts';
import { coachProfileOf } from '../players/index.ts';

export interface Findable {
  /** All names by which it can be found. */
  names: readonly (string | null | undefined)[];
  /** Matched only exactly. */
  code?: string;
  community_id: Id | null;
  /** The end time in seconds. Upcoming results rank before past ones. */
  ends?: number;
}

/** A searchable type of object. */
export interface Kind {
  type: SearchReferenceType;
  /** Where its documents are stored; null for the fixed list of communities. */
  source: { get(id: never): unknown; watch(watcher: (id: Id | Uuid) => void): void } | null;
  findable(id: never): Findable;
  /** Null if the viewer has no access. */
  result(id: never, viewer: User): SearchResultRecord | null;
  /** What a community offers in a sport, the most active or the next first. */
  ofSport?(
    sport_id: Id,
    community_id: Id | null,
    limit: number,
    accept: (found: { id: Id | Uuid }) => boolean,
  ): readonly { id: Id | Uuid }[];
}

const { Coach, Community, Competition, Group, Meet, Player } = SearchReferenceType;

const nothing = {
  code: null,
  image_url: null,
  sport_id: null,
  timestamp: null,
  is_private: false,
  data: null,
};

const communities: Kind = {
  type: Community,
  source: null,
  findable: (id: Id) => ({ names: namesOfCommunity(communitiesById.get(id)!), community_id: id }),
  result(id: Id) {
    const community = communitiesById.get(id);
    // The catalogue no longer has it, but the index does.
    if (!community) return null;
    return {
      ...nothing,
      reference_type: Community,
      reference_id: id,
      name: community.name,
      community_id: id,
      data: { players_count: links.count('community', id), groups_count: clubsIn(id) },
    };
  },
};

/** Staff who manage users also find closed accounts. */
const isSeen = (user: User, viewer: User) =>
  (user.status === UserStatus.Active || managesUsers(viewer)) && !blockedFor(viewer.id).has(user.id);

const players: Kind = {
  type: Player,
  source: users,
  findable(id: Id) {
    const { name, username, active_community_id } = users.get(id)!;
    return { names: [name, username], community_id: active_community_id };
  },
  result(id: Id, viewer) {
    const user = users.get(id);
    if (!user || !isSeen(user, viewer)) return null;
    return {
      ...nothing,
      reference_type: Player,
      reference_id: id,
      name: user.name,
      code: user.username,
      image_url: pictureAddress(user.image_id),
      community_id: user.active_community_id,
    };
  },
};

/** Coaches are found by the user's name. */
const coaching: Kind = {
  type: Coach,
  source: coaches,
  findable: (id: Id) => players.findable(coaches.get(id)!.user_id as never),
  result(id: Id, viewer) {
    const { user_id, sport_id } = coaches.get(id)!;
    const person = coachProfileOf(user_id, sport_id, viewer) && players.result(user_id as never, viewer);
    return person && { ...person, reference_type: Coach, reference_id: `${user_id}-${sport_id}`, sport_id };
  },
  ofSport: (sport_id, community, limit, accept) =>
    coaches.page(
      { sport_id },
      { limit },
      (coach) => users.get(coach.user_id)!.active_community_id === community && accept(coach),
    ),
};

const groups: Kind = {
  type: Group,
  source: clubs,
  findable(id: Id) {
    const { name, ref_code, community_id } = clubs.get(id)!;
    return { names: [name], code: ref_code, community_id };
  },
  result(id: Id, viewer) {
    const club = clubs.get(id)!;
    const access = clubAccessOrNull(viewer, club);
    return (
      access && {
        ...nothing,
        reference_type: Group,
        reference_id: id,
        name: club.name,
        code: club.ref_code,
        image_url: pictureAddress(club.image_id),
        community_id: club.community_id,
        sport_id: club.sport_id,
        is_private: club.visibility === GroupVisibility.Private,
        ...(access.isAdmin && club.access_token && { access_token: club.access_token }),
      }
    );
  },
  ofSport: (sport_id, community_id, limit, accept) =>
    clubs.page({ sport_id, community_id }, { order: '-updated_at', limit }, accept),
};

const meetKind: Kind = {
  type: Meet,
  source: meets,
  findable(id: Id) {
    const { name, reference_code, community_id, end_datetime } = meets.get(id)!;
    return { names: [name], code: reference_code, community_id, ends: end_datetime };
  },
  result(id: Id, viewer) {
    const meet = meets.get(id)!;
    const isOff = meet.status === MeetStatus.Cancelled && !entryOf(meet, viewer.id);
    if (isOff || !maySeeMeet(viewer, meet)) return null;
    return {
      ...nothing,
      reference_type: Meet,
      reference_id: id,
      name: meet.name ?? '',
      code: meet.reference_code,
      community_id: meet.community_id,
      sport_id: meet.sport_id,
      timestamp: meet.start_datetime,
      is_private: meet.privacy === MeetPrivacy.Private,
      ...(isHostOf(meet, viewer) && { access_token: meet.access_token }),
    };
  },
  ofSport: (sport_id, community_id, limit, accept) =>
    meets.page(
      { community_id, sport_id, end_datetime: { min: clock.now() } },
      { order: 'end_datetime', limit },
      accept,
    ),
};

const competitionKind: Kind = {
  type: Competition,
  source: competitions,
  findable(id: Uuid) {
    const { name, community_id, end_datetime } = competitions.get(id)!;
    return { names: [name], community_id, ends: end_datetime };
  },
  result(id: Uuid, viewer) {
    const competition = competitions.get(id)!;
    const { access_token, status } = competition;
    const isAdmin = isAdminOf(competition, viewer);
    if (status === CompetitionStatus.Draft && !isAdmin) return null;
    if (status === CompetitionStatus.Cancelled && !participantOf(id, viewer.id)) return null;
    if (!maySeeCompetition(viewer, competition)) return null;
    return {
      ...nothing,
      reference_type: Competition,
      reference_id: id,
      name: competition.name,
      community_id: competition.community_id,
      sport_id: competition.sport_id,
      timestamp: competition.start_datetime,
      is_private: competition.privacy === CompetitionPrivacy.Private,
      ...(isAdmin && access_token && { access_token }),
    };
  },
  ofSport: (sport_id, community_id, limit, accept) =>
    competitions.page(
      { community_id, sport_id, end_datetime: { min: clock.now() } },
      { order: 'end_datetime', limit },
      accept,
    ),
};

/** In the order of the results of a search across all types. */
export const KINDS: readonly Kind[] = [communities, players, groups, meetKind, competitionKind, coaching];
