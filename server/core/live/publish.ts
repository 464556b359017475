import { randomUUID } from 'node:crypto';
import type { LivePayloads, LiveType } from '../../../contract/index.ts';
import { communityTopic, isLive, sendToTopic, userTopic } from './broker.ts';
import { clock } from '../clock.ts';
import { afterCommit, forgetWithDatabase } from '../data/db.ts';
import { users } from '../data/users.ts';

interface Audience {
  /** By name. Who hears it by the community is not told again. */
  users?: Iterable<number>;
  community?: number | null;
}

const WAIT = 300;
const LONGEST = 1000;
/** These carry what changed, so none of them stands for another and nobody waits for them. */
const CARRIES_CONTENT = new Set<LiveType>(['channel_message', 'load_score', 'update_stat_summary']);

interface Pending {
  timer: NodeJS.Timeout;
  since: number;
  payload: Record<string, unknown>;
}
const pending = new Map<string, Pending>();

/**
 * A live message to all devices of these people, once the change is kept. Equal ones within a moment become one,
 * so that sixty invitations make one reload.
 */
export function publish<T extends LiveType>(type: T, payload: LivePayloads[T], audience: Audience): void {
  if (!isLive()) return;
  const { community = null } = audience;
  const byName = new Set(audience.users);
  if (community != null)
    for (const id of byName) if (users.get(id)?.community_ids.includes(community)) byName.delete(id);
  const topics = [...byName].map(userTopic);
  if (community != null) topics.push(communityTopic(community));
  afterCommit(() => {
    for (const topic of topics)
      if (CARRIES_CONTENT.has(type)) sendToTopic(topic, { id: randomUUID(), type, payload });
      else join(topic, type, payload as Record<string, unknown>);
  });
}

function join(topic: string, type: string, payload: Record<string, unknown>): void {
  const { scopes, ...object } = payload;
  const key = JSON.stringify([topic, type, object]);
  const earlier = pending.get(key);
  if (earlier) clearTimeout(earlier.timer);
  const since = earlier?.since ?? performance.now();
  const wait = Math.max(0, Math.min(WAIT, since + LONGEST - performance.now()));
  const joined = scopes ? { ...object, scopes: unite(earlier?.payload.scopes, scopes) } : object;
  const timer = setTimeout(() => {
    pending.delete(key);
    sendToTopic(topic, { id: randomUUID(), type, payload: joined });
  }, wait);
  pending.set(key, { timer, since, payload: joined });
}

/** No scopes mean all of them. */
function unite(a: unknown, b: unknown): unknown[] {
  const [one, other] = [a ?? b, b] as [unknown[], unknown[]];
  return one.length && other.length ? [...new Set([...one, ...other])] : [];
}

forgetWithDatabase(() => {
  for (const { timer } of pending.values()) clearTimeout(timer);
  pending.clear();
  viewings.clear();
});

const HALF_HOUR = 1800;
const viewings = new Map<string, Map<number, number>>();

/** Call it where an object is fetched by id: its page is open on that person's phone. */
export function sawObject(kind: string, id: number | string, userId: number): void {
  const key = `${kind}.${id}`;
  const viewers = viewings.get(key) ?? new Map<number, number>();
  viewings.set(key, viewers.set(userId, clock.now()));
}

/** Who fetched the object within the last half hour. */
export function recentViewers(kind: string, id: number | string): number[] {
  const viewers = viewings.get(`${kind}.${id}`);
  if (!viewers) return [];
  for (const [userId, at] of viewers) if (at < clock.now() - HALF_HOUR) viewers.delete(userId);
  if (!viewers.size) viewings.delete(`${kind}.${id}`);
  return [...viewers.keys()];
}
