/*
 * Stores the kudos and finds those of one giver in one activity. The first index covers the three
 * fields of that search, which shows whether somebody has already given.
 */
import type { Id, KudoRecord, Uuid } from '../../contract/index.ts';
import { collection, type Frozen } from '../core/data/db.ts';

export type Kudo = Frozen<KudoRecord>;

export const kudos = collection<KudoRecord>('kudos', {
  indexes: [['reference_type', 'reference_id', 'source_id'], 'target_user_id', 'kudo_dimension_id'],
});

/** The kudos that one user gave in one activity. */
export const givenBy = (source_id: Id, { type, id }: { type: KudoRecord['reference_type']; id: Id | Uuid }) =>
  kudos.where({ reference_type: type, reference_id: id, source_id });
