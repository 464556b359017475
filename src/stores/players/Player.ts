import {
  type PlayerAgeGroup,
  type PlayerGender,
  type PlayerGroupRecord,
  type PlayerRecord,
  UserStatus,
} from 'contract';
import i18n from '~/common/i18n';
import {
  clearable,
  type Field,
  flag,
  many,
  model,
  nullable,
  number,
  oneOf,
  plain,
  record,
  records,
  resets,
  text,
} from '../base';
import { PlayerSportProfile } from './PlayerSportProfile';

/** A player who is not loaded yet has a placeholder name. */
const name: Field<string, 'name'> = {
  name: 'name',
  get empty() {
    return i18n.s('common:unknown');
  },
};

/** A user's public profile. */
export class Player extends model<PlayerRecord, 'loaded'>()({
  userId: number('user_id'),
  name,
  username: nullable(text('username')),
  bio: clearable(text('bio')),
  gender: nullable(oneOf('gender', 'N' as PlayerGender)),
  ageGroup: nullable(oneOf('age_group', 'A' as PlayerAgeGroup)),
  imageUrl: nullable(text('image_url')),
  communityIds: plain('community_ids', [] as readonly number[]),
  /** Self-rated levels, one per sport. */
  sportLevelIds: plain('sport_level_ids', [] as readonly number[]),
  sportPositionIds: plain('sport_position_ids', [] as readonly number[]),
  lastSeen: number('last_seen'),
  status: oneOf('status', UserStatus.Active as UserStatus),
  counts: record<NonNullable<PlayerRecord['counts']>, 'counts'>('counts'),
  sports: many('sports', () => PlayerSportProfile, 'sport_id'),
  groups: records<PlayerGroupRecord, 'groups'>('groups'),
  /** Equals the server's hash while the cached basic profile is up to date. */
  basicHash: text('basic_hash'),
  /** The server has confirmed the cached data since the app started. */
  loaded: resets(flag('loaded')),
}) {
  /** Unix seconds. Not observable, so that an unchanged player causes no re-render. */
  lastRetrieved = 0;

  /** Also true for a player from the offline copy, who is not `loaded` until the server confirms it. */
  get hasName(): boolean {
    return this.loaded || this.rawValue('name') != null;
  }

  get sportIds(): number[] {
    return this.sports.map(({ sportId }) => sportId);
  }
}
