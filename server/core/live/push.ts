import type { FastifyInstance } from 'fastify';
import type { ServerResponse } from 'node:http';
import { UserStatus, type PushPayload, type UserNotificationKey } from '../../../contract/index.ts';
import { afterCommit, sql, table } from '../data/db.ts';
import { users, type User } from '../data/users.ts';
import { deliverPush } from '../delivery/index.ts';
import { settings } from '../settings.ts';
import { send } from './outbox.ts';

/** Browsers get their pushes here: each keeps one event stream open for its push token. */
const streams = new Map<string, Set<ServerResponse>>();
const HEARTBEAT = 25_000;

export interface PushContent {
  title: string;
  body: string;
  /** Groups related notifications: "meet.57", "group.4", "channels.…", "competition.…". */
  context: string;
  /** The routes that a tap opens, separated by ";". */
  uri?: string;
  /** The notification is suppressed while a route containing this string is open. */
  uri_reference?: string;
  task?: 'load_channel' | 'sync_unread';
  channel_id?: string;
}

/** The number on the app's icon. Not a field of the user, since a message to a large club raises thousands of them. */
table('CREATE TABLE IF NOT EXISTS badges (user_id INTEGER PRIMARY KEY, count INTEGER NOT NULL)');

function raiseBadges(people: readonly number[]): { user_id: number; count: number }[] {
  return sql(
    `INSERT INTO badges SELECT value, 1 FROM json_each(?) WHERE true
     ON CONFLICT DO UPDATE SET count = count + 1 RETURNING user_id, count`,
  ).all(JSON.stringify(people)) as { user_id: number; count: number }[];
}

export const clearBadge = (userId: number): void =>
  void sql('DELETE FROM badges WHERE user_id = ?').run(userId);

const tokensOf = ({ devices }: User): string[] =>
  devices.map((device) => device.notification_token).filter((token) => token != null);

/**
 * Pushes to all devices of those active users who have the category enabled. `noticeIds` has the notification of each
 * user that a tap marks as read.
 */
export function push(
  people: Iterable<number>,
  key: UserNotificationKey,
  content: PushContent,
  noticeIds?: ReadonlyMap<number, string>,
): void {
  const { title, body, context, ...rest } = content;
  const shared: PushPayload = { zm_title: title, zm_body: body, zm_context: context, ...rest };
  const reached = users
    .all(new Set(people))
    .filter(
      (user) =>
        user.status === UserStatus.Active && user.notifications.includes(key) && tokensOf(user).length > 0,
    );
  const messages = raiseBadges(reached.map(({ id }) => id)).map(({ user_id, count }) => ({
    user_id,
    own: { badge: String(count), ...(noticeIds && { id: noticeIds.get(user_id) }) },
  }));
  // Only the development endpoints read them.
  if (settings.devEndpoints)
    for (const { user_id, own } of messages) send('push', user_id, title, body, { ...shared, ...own });
  deliverPush(shared, messages);
  afterCommit(() => {
    for (const { user_id, own } of streams.size ? messages : [])
      for (const token of tokensOf(users.get(user_id)!))
        for (const stream of streams.get(token) ?? [])
          stream.write(`data: ${JSON.stringify({ ...shared, ...own })}\n\n`);
  });
}

export function pushRoute(app: FastifyInstance): void {
  app.get('/api/push/:notification_token', (request, reply) => {
    const { notification_token: token } = request.params as { notification_token: string };
    reply.hijack();
    const stream = reply.raw;
    stream.writeHead(200, {
      'content-type': 'text/event-stream',
      'cache-control': 'no-store',
      // Otherwise nginx holds the stream back until its buffer is full.
      'x-accel-buffering': 'no',
      'access-control-allow-origin': '*',
    });
    stream.write(': open\n\n');
    const open = streams.get(token) ?? new Set();
    streams.set(token, open.add(stream));
    const heartbeat = setInterval(() => stream.write(': still here\n\n'), HEARTBEAT);
    stream.on('close', () => {
      clearInterval(heartbeat);
      open.delete(stream);
      if (!open.size) streams.delete(token);
    });
  });
}
