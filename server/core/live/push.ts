import type { FastifyInstance } from 'fastify';
import type { ServerResponse } from 'node:http';
import { UserStatus, type PushPayload, type UserNotificationKey } from '../../../contract/index.ts';
import { afterCommit } from '../data/db.ts';
import { send } from './outbox.ts';
import { users } from '../data/users.ts';

/** Simulates the cloud push service: a browser keeps one event stream open for its push token. */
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
  id?: string;
  task?: 'load_channel' | 'sync_unread';
  channel_id?: string;
}

/** Pushes to all devices of those active users who have the category enabled. */
export function push(people: Iterable<number>, key: UserNotificationKey, content: PushContent): void {
  for (const userId of people) {
    const user = users.get(userId);
    if (user?.status !== UserStatus.Active || !user.notifications.includes(key)) continue;
    const tokens = user.devices.map((device) => device.notification_token).filter((token) => token != null);
    if (!tokens.length) continue;
    const badge = user.badge + 1;
    users.patch(userId, { badge });
    const { title, body, context, ...rest } = content;
    const message: PushPayload = {
      zm_title: title,
      zm_body: body,
      zm_context: context,
      badge: String(badge),
      ...rest,
    };
    send('push', userId, title, body, { ...message });
    afterCommit(() => {
      for (const token of tokens)
        for (const stream of streams.get(token) ?? []) stream.write(`data: ${JSON.stringify(message)}\n\n`);
    });
  }
}

export function pushRoute(app: FastifyInstance): void {
  app.get('/api/push/:notification_token', (request, reply) => {
    const { notification_token: token } = request.params as { notification_token: string };
    reply.hijack();
    const stream = reply.raw;
    stream.writeHead(200, {
      'content-type': 'text/event-stream',
      'cache-control': 'no-store',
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
