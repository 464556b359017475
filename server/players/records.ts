import {
  GetPlayerScopes,
  PICKLEBALL_SPORT_ID,
  UserStatus,
  type Id,
  type PlayerRecord,
  type PlayerSportProfileRecord,
} from '../../contract/index.ts';
import { sportOfLevel, sportOfPosition } from '../core/catalogue.ts';
import { hashOf } from '../core/http/hash.ts';
import { languageOf, type User } from '../core/data/users.ts';
import { pictureAddress } from '../core/pictures.ts';
import { areBlocked, managesUsers } from '../core/auth/permissions.ts';
import { FORMER_PLAYER, isGone } from '../users/index.ts';
import { clubsOf, coachProfileOf, countsOf, duprOf, playedOf, skillsOf, trophiesOf } from './hooks.ts';

const NOTHING_MORE = {
  username: null,
  bio: null,
  gender: null,
  age_group: null,
  image_url: null,
  last_seen: 0,
  community_ids: [],
  sport_level_ids: [],
  sport_position_ids: [],
};

function basics(user: User) {
  return {
    username: user.username,
    bio: user.bio,
    gender: user.gender,
    age_group: user.age_group,
    image_url: pictureAddress(user.image_id),
    last_seen: user.last_seen,
    community_ids: [...user.community_ids],
    sport_level_ids: [...user.sport_level_ids],
    sport_position_ids: [...user.sport_position_ids],
  };
}

/** After a block or an account deletion, others see only a minimal profile. */
export const isHidden = (user: User, viewer: User): boolean =>
  areBlocked(user.id, viewer.id) || (isGone(user.status) && !managesUsers(viewer));

export function playerRecord(user: User, viewer: User, scopes: readonly string[]): PlayerRecord {
  const hidden = isHidden(user, viewer);
  const shown = {
    user_id: user.id,
    name: user.status === UserStatus.Deleted ? FORMER_PLAYER[languageOf(viewer)] : user.name,
    status: user.status,
    ...(hidden ? NOTHING_MORE : basics(user)),
  };
  const record: PlayerRecord = { ...shown, basic_hash: hashOf('users', user.id, null, [], shown) };
  if (hidden) return record;
  if (scopes.includes(GetPlayerScopes.COUNTS)) record.counts = countsOf(user.id);
  if (scopes.includes(GetPlayerScopes.DETAILED_PROFILE)) record.groups = clubsOf(user.id, viewer);
  if (scopes.includes(GetPlayerScopes.SPORT_PROFILES)) record.sports = sportProfiles(user, viewer);
  return record;
}

/** The sports in which the user has a level, plus pickleball if they have a DUPR rating. */
export function sportsOf(user: User): Set<Id> {
  const sports = new Set(user.sport_level_ids.map((level) => sportOfLevel(level)!.id));
  if (duprOf(user.id)) sports.add(PICKLEBALL_SPORT_ID);
  return sports;
}

export const sportProfiles = (user: User, viewer: User): PlayerSportProfileRecord[] =>
  [...sportsOf(user)].map((sport) => sportProfile(user, sport, viewer));

export function sportProfile(user: User, sport_id: number, viewer: User): PlayerSportProfileRecord {
  const trophies = trophiesOf(user.id, sport_id, viewer);
  return {
    sport_id,
    sport_position_ids: user.sport_position_ids.filter((id) => sportOfPosition(id)?.id === sport_id),
    ratings: {
      sport_level_id: user.sport_level_ids.find((id) => sportOfLevel(id)?.id === sport_id) ?? null,
      dupr: sport_id === PICKLEBALL_SPORT_ID ? duprOf(user.id) : null,
    },
    coach_profile: coachProfileOf(user.id, sport_id, viewer),
    skills: skillsOf(user.id, sport_id),
    trophies,
    ...playedOf(user.id, sport_id),
    num_awards: trophies.length,
  };
}
