import type { Id, PlayerDUPRRecord } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { collection } from '../core/data/db.ts';
import { conflict } from '../core/http/errors.ts';
import { ratingsOf } from './service.ts';

interface LinkDocument extends PlayerDUPRRecord {
  /** The user's id: each user has at most one DUPR account. */
  id: Id;
}

/** Linked DUPR accounts, with their last fetched ratings. */
export const ratings = collection<LinkDocument>('ratings', { indexes: ['dupr_id'] });

/** Links the account, or refreshes its ratings. */
export function linkAccount(userId: Id, dupr_id: string): void {
  const holder = ratings.first({ dupr_id });
  if (holder && holder.id !== userId) throw conflict('account_taken');
  ratings.add({ id: userId, ...ratingsOf(dupr_id), updated_at: clock.now() });
}
