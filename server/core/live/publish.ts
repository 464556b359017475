import { randomUUID } from 'node:crypto';
import type { LivePayloads, LiveType } from '../../../contract/index.ts';
import { communityTopic, isLive, sendToTopics, userTopic } from './broker.ts';
import { clock } from '../clock.ts';
import { afterCommit, forgetWithDatabase } from '../data/db.ts';
import { users } from '../data/users.ts';

interface Audience {
  /** Direct recipients. Members of `community` are skipped, as they get the message through its topic. */
  users?: Iterable<number>;
  community?: number | null;
}

const WAIT = 300;
const LONGEST = 1000;
/** Equal messages that follow one another wait longer each time, up to this long. */
const LONGEST_PAUSE = 5000;
/** These types carry the changed data, so they are sent immediately and never merged. */
const CARRIES_CONTENT = new Set<LiveType>(['channel_message', 'load_score', 'update_stat_summary']);

interface Pending {
  timer: NodeJS.Timeout;
  since: number;
  payload: Record<string, unknown>;
}
const pending = new Map<string, Pending>();
/** When each message was last sent, and how long the next equal one waits. */
const sent = new Map<string, { at: number; pause: number }>();

/** How long this message waits after the last equal one. */
function pauseBefore(key: string, now: number): number {
  const last = sent.get(key);
  return last ? Math.max(0, last.at + last.pause - now) : 0;
}

function rememberSent(key: string): void {
  const now = performance.now();
  for (const [other, { at }] of sent)
    if (at < now - 2 * LONGEST_PAUSE) sent.delete(other);
    else break;
  const pause = Math.min(LONGEST_PAUSE, 2 * (sent.get(key)?.pause ?? WAIT / 2));
  sent.delete(key);
  sent.set(key, { at: now, pause });
}

/**
 * Sends a live update to all of the audience's devices after the commit. Equal messages are debounced, so
 * that sixty invitations cause one reload.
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
    if (CARRIES_CONTENT.has(type)) sendToTopics(topics, { id: randomUUID(), type, payload });
    else for (const topic of topics) join(topic, type, payload as Record<string, unknown>);
  });
}

function join(topic: string, type: string, payload: Record<string, unknown>): void {
  const { scopes, ...object } = payload;
  const key = JSON.stringify([topic, type, object]);
  const earlier = pending.get(key);
  if (earlier) clearTimeout(earlier.timer);
  const now = performance.now();
  const since = earlier?.since ?? now;
  const wait = Math.max(0, Math.min(WAIT, since + LONGEST - now), pauseBefore(key, now));
  const joined = scopes ? { ...object, scopes: mergeScopes(earlier?.payload.scopes, scopes) } : object;
  const timer = setTimeout(() => {
    pending.delete(key);
    rememberSent(key);
    sendToTopics([topic], { id: randomUUID(), type, payload: joined });
  }, wait);
  pending.set(key, { timer, since, payload: joined });
}

/** Merges two lists of scopes. An empty list means all scopes. */
function mergeScopes(a: unknown, b: unknown): unknown[] {
  const [one, other] = [a ?? b, b] as [unknown[], unknown[]];
  return one.length && other.length ? [...new Set([...one, ...other])] : [];
}

forgetWithDatabase(() => {
  for (const { timer } of pending.values()) clearTimeout(timer);
  pending.clear();
  sent.clear();
  viewings.clear();
});

/** In seconds. Whoever watches a final need not load its page again before it ends. */
const LONGEST_VISIT = 3 * 3600;
const viewings = new Map<string, Map<number, number>>();

/** Call when an object is fetched by id, to record that the user has its page open. */
export function recordViewer(kind: string, id: number | string, userId: number): void {
  const key = `${kind}.${id}`;
  const viewers = viewings.get(key) ?? new Map<number, number>();
  viewings.set(key, viewers.set(userId, clock.now()));
}

/**
 * The users who fetched the object within the last three hours. Somebody who no longer may see it must still hear
 * that it changed, so that their page closes, but must not be sent its content.
 */
export function recentViewers(kind: string, id: number | string): number[] {
  const viewers = viewings.get(`${kind}.${id}`);
  if (!viewers) return [];
  for (const [userId, at] of viewers) if (at < clock.now() - LONGEST_VISIT) viewers.delete(userId);
  if (!viewers.size) viewings.delete(`${kind}.${id}`);
  return [...viewers.keys()];
}
