import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { Aedes, type Client } from 'aedes';
import { createWebSocketStream, WebSocketServer } from 'ws';
import { MissedMessages } from './missedMessages.ts';
import { users } from '../data/users.ts';
import { sessionEnded, visitor } from '../auth/sessions.ts';
import { settings } from '../settings.ts';
import { sameText } from '../auth/tokens.ts';

/** The two MQTT CONNACK error codes after which the app reconnects. */
const WRONG_NAME_OR_TOKEN = 4;
const SESSION_ENDED = 5;

let broker: Aedes | null = null;
let missedMessages = new MissedMessages();
const connected = new WeakMap<Client, { userId: number; session: string }>();

export const userTopic = (userId: number) => `${settings.environment}/users/${userId}`;
export const communityTopic = (communityId: number) => `${settings.environment}/communities/${communityId}`;

/** A client may receive its user's topic and those of the user's current communities. */
function mayReceive(client: Client, topic: string): boolean {
  const userId = connected.get(client)?.userId;
  if (userId == null) return false;
  if (topic === userTopic(userId)) return true;
  return users.get(userId)?.community_ids.some((id) => topic === communityTopic(id)) ?? false;
}

function refusal(returnCode: number) {
  return Object.assign(new Error('refused'), { returnCode });
}

/**
 * The username is "<client user>:<user id>" and the password "<client password>:<token>". The client
 * credentials are public, so only the session token authenticates.
 */
function identify(
  client: Client,
  name: string,
  password: string,
): { userId: number; session: string } | number {
  const user = new RegExp(`^(.*):(\\d+)$`).exec(name);
  const separator = settings.mqttPassword.length;
  if (!user || user[1] !== settings.mqttUser || password[separator] !== ':') return WRONG_NAME_OR_TOKEN;
  if (!sameText(password.slice(0, separator), settings.mqttPassword)) return WRONG_NAME_OR_TOKEN;
  const found = visitor(password.slice(separator + 1));
  if (found === 'ended') return SESSION_ENDED;
  // Using another user's client id would take over their connection and queued messages.
  if (found === 'unknown' || found.user.id !== Number(user[2]) || !client.id.startsWith(`${user[2]}-`))
    return WRONG_NAME_OR_TOKEN;
  return { userId: found.user.id, session: found.session };
}

export async function startBroker(): Promise<void> {
  missedMessages = new MissedMessages();
  broker = await Aedes.createBroker({
    persistence: missedMessages as never,
    authenticate(client, name, password, done) {
      const found = identify(client, name ?? '', password?.toString() ?? '');
      if (typeof found === 'number') return done(refusal(found) as never, null);
      connected.set(client, found);
      done(null, true);
    },
    authorizeSubscribe: (client, subscription, done) =>
      done(null, mayReceive(client, subscription.topic) ? subscription : null),
    // A forged "delete_competition" would close other people's screens.
    authorizePublish: (_client, _packet, done) => done(new Error('only the server publishes')),
    authorizeForward: (client, packet) => (mayReceive(client, packet.topic) ? packet : null),
  });
  broker.on('clientError', () => {});
  broker.on('connectionError', () => {});
}

export async function stopBroker(): Promise<void> {
  const closing = broker;
  broker = null;
  if (closing) await new Promise<void>((resolve) => closing.close(resolve));
  // The broker closes only clients that have signed in.
  for (const socket of sockets.clients) socket.terminate();
}

export const isLive = () => broker != null;

/** The queues of missed messages share the encoded message. */
export function sendToTopics(topics: readonly string[], message: object): void {
  const payload = Buffer.from(JSON.stringify(message));
  for (const topic of topics)
    broker?.publish({ cmd: 'publish', topic, payload, qos: 1, retain: false, dup: false }, () => {});
}

function closeConnections(which: (of: { userId: number; session: string }) => boolean): void {
  for (const client of Object.values(
    (broker as { clients?: Record<string, Client> } | null)?.clients ?? {},
  )) {
    const of = connected.get(client);
    if (of && which(of)) client.close(() => void missedMessages.forget(client));
  }
}

sessionEnded.on((session) =>
  setImmediate(closeConnections, (of: { session: string }) => of.session === session),
);

const sockets = new WebSocketServer({
  noServer: true,
  maxPayload: 64 * 1024,
  handleProtocols: (offered) => (offered.has('mqtt') ? 'mqtt' : false),
});

export function acceptLive(request: IncomingMessage, socket: Duplex, head: Buffer): void {
  sockets.handleUpgrade(request, socket, head, (ws) => {
    const stream = createWebSocketStream(ws);
    // aedes expects `read()` to return all buffered data, but since Node 26 it returns one chunk at a time.
    const read = stream.read.bind(stream);
    stream.read = (size) => read(size ?? (stream.readableLength || undefined));
    if (broker) broker.handle(stream as never, request);
    else ws.close();
  });
}
