import type { Uuid } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { sql, table } from '../../core/data/db.ts';
import type { Call } from '../../core/http/call.ts';
import { conflict } from '../../core/http/errors.ts';
import { Input } from '../../core/http/input.ts';

/** For how long a device may be offline and still correct its own points. */
const KEPT_SECONDS = 7 * 86_400;
const SIDES = ['team1_score', 'team2_score'] as const;
type Side = (typeof SIDES)[number];
type Points = { readonly id: Uuid } & Readonly<Record<Side, number | null>>;

/** The last request that scored each side of a set. Outside the match, which is hashed and sent. */
table(`CREATE TABLE IF NOT EXISTS side_scores (
  set_id TEXT NOT NULL, side TEXT NOT NULL, session TEXT NOT NULL, run TEXT, number INTEGER, points REAL,
  scored_at INTEGER NOT NULL, PRIMARY KEY (set_id, side)) WITHOUT ROWID`);
table('CREATE INDEX IF NOT EXISTS side_scores_age ON side_scores (scored_at)');

/** A side without points was not scored, or shows 0. */
const isSame = (a: number | null, b: number | null) => (a ?? 0) === (b ?? 0);

const sentSides = ({ input }: Call) => SIDES.filter((side) => input.has(side));

const lastScore = ({ id }: Points, side: Side) =>
  sql('SELECT session, run, number, points FROM side_scores WHERE set_id = ? AND side = ?').get(id, side);

/** Whether this device was the last one to score the side, and nothing has changed the points since. */
function isOwn(call: Call, set: Points, side: Side): boolean {
  const last = lastScore(set, side);
  return (
    last?.session === call.visitor?.session && isSame((last?.points ?? null) as number | null, set[side])
  );
}

/** Requests are numbered in each run of the app. */
function orderOf({ input }: Call) {
  const order = new Input(input.record('order') ?? {});
  return { run: order.key('run'), number: order.integer('number') };
}

/** Whether a newer request of the same device has been faster. */
function isOld(call: Call, set: Points, side: Side): boolean {
  const { run, number } = orderOf(call);
  const last = lastScore(set, side);
  return run != null && last?.run === run && Number(number) < Number(last.number);
}

/**
 * Points are counted up from those that the device has last seen, which it sends as `seen`. Its request may arrive late,
 * when somebody has gone on counting. Throws a 409 then. The app's earlier versions send neither `seen` nor `order`.
 */
export function checkSeenPoints(call: Call, held: Points, wanted: Points): void {
  const seen = new Input(call.input.record('seen') ?? {});
  const isOvertaken = (side: Side) =>
    seen.has(side) &&
    !isSame(held[side], seen.number(side)) &&
    !isSame(held[side], wanted[side]) &&
    !isOwn(call, held, side);
  if (sentSides(call).some((side) => isOld(call, held, side) || isOvertaken(side)))
    throw conflict('points_changed');
}

/** Call after each write of a set's points. */
export function rememberScorer(call: Call, set: Points): void {
  const now = clock.now();
  const { run, number } = orderOf(call);
  sql('DELETE FROM side_scores WHERE scored_at < ?').run(now - KEPT_SECONDS);
  for (const side of sentSides(call))
    sql('INSERT OR REPLACE INTO side_scores VALUES (?, ?, ?, ?, ?, ?, ?)').run(
      set.id,
      side,
      call.visitor!.session,
      run,
      number,
      set[side],
      now,
    );
}

/** Throws a 409 if somebody else has added a set since the device saw these, perhaps the same one. */
export function checkSeenSets(call: Call, sets: readonly Points[]): void {
  if (!call.input.has('seen')) return;
  const seen = new Set(call.input.texts('seen'));
  const isNew = (set: Points) => !seen.has(set.id) && !SIDES.some((side) => isOwn(call, set, side));
  if (sets.some(isNew)) throw conflict('points_changed');
}
