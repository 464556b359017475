import type { Id, PlayerDUPRRecord } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { collection } from '../core/data/db.ts';
import { conflict } from '../core/http/errors.ts';
import { ratingsOf } from './service.ts';

interface LinkDocument extends PlayerDUPRRecord {
  /** The person's own id: nobody has two accounts there. */
  id: Id;
}

/** Whose account at the rating service is known, with the ratings as they were fetched last. */
export const ratings = collection<LinkDocument>('ratings', { indexes: ['dupr_id'] });

/** Links the account, or fetches anew what it is rated. */
export function linkAccount(userId: Id, dupr_id: string): void {
  const holder = ratings.first({ dupr_id });
  if (holder && holder.id !== userId) throw conflict('account_taken');
  ratings.add({ id: userId, ...ratingsOf(dupr_id), updated_at: clock.now() });
}
