import type { UserKudosRecord } from 'contract';
import { many, model, number } from '../base';
import { UserKudoSource } from './UserKudoSource';

/** A player's street cred in one dimension, community and timeframe. */
export class UserKudo extends model<UserKudosRecord>()({
  kudoDimensionId: number('kudo_dimension_id'),
  score: number('score'),
  /** The rank in the community, from 1. */
  ranking: number('ranking'),
  totalKudos: number('total_kudos'),
  sources: many('sources', () => UserKudoSource, 'user_id'),
}) {}
