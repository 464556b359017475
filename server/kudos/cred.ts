import {
  communitiesById,
  UserStatus,
  wallTimeAt,
  type Id,
  type Seconds,
  type Timeframe,
} from '../../contract/index.ts';
import { collection, type Frozen } from '../core/data/db.ts';
import { users } from '../core/data/users.ts';
import { scoreOf } from './rules.ts';
import { kudos, type Kudo } from './stored.ts';

interface CredDocument {
  id: string;
  user_id: Id;
  kudo_dimension_id: Id;
  community_id: Id;
  /** A month, a year, or `ALL_TIME`. */
  timeframe: Timeframe;
  /** How many kudos each person gave. */
  givers: Record<Id, number>;
  /** On how many days each person gave kudos, and the last of them. Their kudos score once a day. */
  days: Record<Id, readonly [count: number, last: string]>;
  num_kudos: number;
  score: number;
}
type Cred = Frozen<CredDocument>;

export const ALL_TIME = 'all';

/** A user's street cred per kudo dimension, community and timeframe. */
export const cred = collection<CredDocument>('cred', {
  indexes: [
    ['community_id', 'timeframe', 'kudo_dimension_id', 'score'],
    ['user_id', 'timeframe'],
  ],
});

/** The date in the community's time zone, such as "2027-03-10". */
function dateAt(instant: Seconds, communityId: Id): string {
  const { year, month, day } = wallTimeAt(instant, communitiesById.get(communityId)!.timezone);
  return [year, month, day].map((part) => String(part).padStart(2, '0')).join('-');
}

/** The month in the community's time zone, such as "2027-03". */
export const monthAt = (instant: Seconds, communityId: Id): Timeframe =>
  dateAt(instant, communityId).slice(0, 7);

export function addToCred(kudo: Kudo): void {
  const { target_user_id: user_id, kudo_dimension_id, community_id } = kudo;
  const giver = kudo.source_id!;
  const date = dateAt(kudo.timestamp, community_id);
  const month = date.slice(0, 7);
  for (const timeframe of [month, month.slice(0, 4), ALL_TIME]) {
    const id = [community_id, timeframe, kudo_dimension_id, user_id].join(' ');
    const before = cred.get(id);
    const givers = { ...before?.givers, [giver]: (before?.givers[giver] ?? 0) + 1 };
    const num_kudos = (before?.num_kudos ?? 0) + 1;
    const [count, last] = before?.days[giver] ?? [0, ''];
    const days = { ...before?.days, [giver]: [last === date ? count : count + 1, date] as const };
    const score = scoreOf(Object.values(days).map(([number]) => number));
    cred.add({ id, user_id, kudo_dimension_id, community_id, timeframe, givers, days, num_kudos, score });
  }
}

/** Recomputes the user's street cred from all the kudos that they received. */
export function recount(user_id: Id): void {
  for (const { id } of cred.where({ user_id })) cred.remove(id);
  const received = kudos.where({ target_user_id: user_id }).toSorted((a, b) => a.timestamp - b.timestamp);
  received.forEach(addToCred);
}

interface Board {
  community_id: Id;
  kudo_dimension_id: Id;
  timeframe: Timeframe;
}

/** Best first. Omits inactive accounts and the `hidden` (blocked) users. */
export const ranked = (board: Board, hidden: ReadonlySet<Id> = new Set()): Cred[] =>
  cred
    .where({ ...board }, { order: '-score' })
    .filter(({ user_id }) => !hidden.has(user_id) && users.get(user_id)!.status === UserStatus.Active)
    .toSorted((a, b) => b.score - a.score || a.user_id - b.user_id);
