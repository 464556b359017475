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

/** Somebody who has not been loaded yet is shown all the same. */
const name: Field<string, 'name'> = {
  name: 'name',
  get empty() {
    return i18n.s('common:unknown');
  },
};

/** What other people see of a person. */
export class Player extends model<PlayerRecord, 'loaded'>()({
  userId: number('user_id'),
  name,
  username: nullable(text('username')),
  bio: clearable(text('bio')),
  gender: nullable(oneOf('gender', 'N' as PlayerGender)),
  ageGroup: nullable(oneOf('age_group', 'A' as PlayerAgeGroup)),
  imageUrl: nullable(text('image_url')),
  communityIds: plain('community_ids', [] as readonly number[]),
  /** What the person says of the own play: one level for each sport. */
  sportLevelIds: plain('sport_level_ids', [] as readonly number[]),
  sportPositionIds: plain('sport_position_ids', [] as readonly number[]),
  lastSeen: number('last_seen'),
  status: oneOf('status', UserStatus.Active as UserStatus),
  counts: record<NonNullable<PlayerRecord['counts']>, 'counts'>('counts'),
  sports: many('sports', () => PlayerSportProfile, 'sport_id'),
  groups: records<PlayerGroupRecord, 'groups'>('groups'),
  /** As long as it equals the server's, so does the basic profile. */
  basicHash: text('basic_hash'),
  /** The server has confirmed in this run of the app what is held. */
  loaded: resets(flag('loaded')),
}) {
  /** Unix seconds. Not observed: who is as before need not be drawn again. */
  lastRetrieved = 0;

  /** Also true for a player from the offline copy, who is not `loaded` until the server confirms it. */
  get hasName(): boolean {
    return this.loaded || this.brought('name') != null;
  }

  get sportIds(): number[] {
    return this.sports.map(({ sportId }) => sportId);
  }
}
