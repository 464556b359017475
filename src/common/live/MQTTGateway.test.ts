/*
 * Runs the live client against an in-process MQTT broker behind a WebSocket server, so that
 * logins, sessions and queued messages cross a real socket. Each test starts with a new broker,
 * server and client. What the client passes to `onMessageProcessed` is flattened to strings in
 * `seen`, which the tests wait for and compare.
 */
import type { AddressInfo } from 'node:net';
import { Aedes } from 'aedes';
import { createWebSocketStream, WebSocketServer } from 'ws';
import { LiveClient, type MQTTOptions } from './MQTTGateway';

// Phones and browsers use a different build of the client, which needs their WebSocket.
jest.mock('mqtt', () => jest.requireActual('mqtt/index'));

let broker: Aedes;
let sockets: WebSocketServer;
let isRefusing: boolean;
let gateway: LiveClient;
let seen: string[];

/**
 * Polls every 5 ms for up to 30 seconds, then asserts, so that a condition that was not met fails
 * the test instead of letting it go on.
 */
const until = async (isSo: () => boolean) => {
  for (const end = Date.now() + 30_000; !isSo() && Date.now() < end;)
    await new Promise((go) => setTimeout(go, 5));
  expect(isSo()).toBe(true);
};
/**
 * Searches all events so far, so it returns at once for one that has occurred before. To await a
 * second 'connected', count the events instead.
 */
const hasSeen = (what: string) => until(() => seen.includes(what));

const options = (own: Partial<MQTTOptions> = {}): MQTTOptions => ({
  environment: 'local',
  uri: `ws://localhost:${(sockets.address() as AddressInfo).port}`,
  userId: 5,
  token: 'T1',
  mqttUser: 'app',
  mqttPwd: 'open',
  deviceId: 'phone',
  // A `load_meet` with meet_id 7 becomes 'load_meet,7', and an event with an empty payload is just
  // its type.
  onMessageProcessed: ({ type, payload }) => seen.push([type, ...Object.values(payload)].join()),
  ...own,
});

/**
 * Resolves when the broker has taken the message, not when the client has received it. QoS 1 lets
 * the broker queue it for a client that is away. Strings are sent as they are, to allow invalid
 * JSON.
 */
const publish = (topic: string, payload: unknown) =>
  new Promise<void>((resolve) =>
    broker.publish(
      {
        cmd: 'publish',
        qos: 1,
        retain: false,
        dup: false,
        topic: `local/${topic}`,
        payload: typeof payload === 'string' ? payload : JSON.stringify(payload),
      },
      () => resolve(),
    ),
  );
const meet = (meet_id: number) => ({ id: 'm', type: 'load_meet', payload: { meet_id } });

async function startBroker() {
  broker = await Aedes.createBroker({
    authenticate: (client, name, password, done) => {
      // Covers the client id, user name and password that the client builds from `options()`: user
      // 5 on device 'phone' gives '5-phone', 'app:5' and 'open:T1'.
      const credentials = [client?.id, name, password].join(' ');
      if (!isRefusing && credentials === '5-phone app:5 open:T1') return done(null, true);
      done(Object.assign(new Error('refused'), { returnCode: 4 }), null);
    },
  });
}

beforeEach(async () => {
  seen = [];
  isRefusing = false;
  gateway = new LiveClient();
  gateway.communityIds = [1, 2];
  await startBroker();
  sockets = new WebSocketServer({ port: 0, handleProtocols: () => 'mqtt' });
  // Reads `broker` on each connection, so that a test can replace the broker while the server
  // keeps its port.
  sockets.on('connection', (socket, request) => {
    const stream = createWebSocketStream(socket);
    const read = stream.read.bind(stream);
    // A read without a size asks for all buffered bytes. With an empty buffer the size stays
    // undefined, because read(0) would consume nothing.
    stream.read = (size) => read(size ?? (stream.readableLength || undefined));
    broker.handle(stream, request);
  });
});

// The client goes first, since it would try to reconnect if the broker closed beneath it.
afterEach(async () => {
  await gateway.disconnect();
  await new Promise<void>((resolve) => broker.close(resolve));
  await new Promise((resolve) => sockets.close(resolve));
});

test('a message reaches every handler of its type, then the app bus, even if a handler throws', async () => {
  const errors = jest.spyOn(console, 'error').mockImplementation();
  const warnings = jest.spyOn(console, 'warn').mockImplementation();
  gateway.register('load_meet', async () => {
    throw new Error('broken');
  });
  const second = jest.fn();
  gateway.register('load_meet', second);
  await gateway.init(options());
  await hasSeen('connected');
  await publish('users/5', 'no JSON');
  await publish('communities/3', meet(3));
  await publish('communities/2', meet(7));
  // This was published last, so the earlier messages have been dealt with by now: the warning is
  // for the invalid JSON, the error for the throwing handler, and community 3 is not subscribed
  // to.
  await hasSeen('load_meet,7');
  expect(second).toHaveBeenCalledWith(expect.objectContaining({ id: 'm', payload: { meet_id: 7 } }));
  expect(errors).toHaveBeenCalledTimes(1);
  expect(warnings).toHaveBeenCalledTimes(1);
  expect(seen).toEqual(['connected', 'load_meet,7']);
});

test('messages missed in the background arrive on reconnect, except those of a community left meanwhile', async () => {
  await gateway.init(options());
  await hasSeen('connected');
  await gateway.disconnect();
  expect(seen).toEqual(['connected', 'reset']);
  await publish('users/5', meet(1));
  await publish('communities/2', meet(2));
  // The broker's session still holds the subscription to community 2, so the client itself has to
  // drop that queued message.
  gateway.communityIds = [1];
  await gateway.connect();
  await hasSeen('load_meet,1');
  // A marker sent after the reconnect, so that the absence of 'load_meet,2' is not checked too
  // early.
  await publish('communities/1', meet(3));
  await hasSeen('load_meet,3');
  expect(seen).not.toContain('load_meet,2');
});

test('a refused connection is reported with its code, and retrying is left to the app', async () => {
  isRefusing = true;
  await gateway.init(options());
  // Code 4 is one of `BROKER_REFUSALS`, on which the client ends its connection instead of
  // retrying.
  await hasSeen('connection_error,4');
  isRefusing = false;
  await gateway.disconnect();
  await gateway.connect();
  await hasSeen('connected');
});

test('reconnects automatically after a lost connection', async () => {
  // Takes the jitter out of the reconnect delay: 2000 + 0 * 3000 is 2 seconds, the shortest
  // possible.
  jest.spyOn(Math, 'random').mockReturnValue(0);
  await gateway.init(options());
  await hasSeen('connected');
  sockets.clients.forEach((socket) => socket.terminate());
  await until(() => seen.length === 4);
  expect(seen).toEqual(['connected', 'connection_lost', 'reconnecting', 'connected']);
});

test('reports when a restarted broker has lost what was missed', async () => {
  jest.spyOn(Math, 'random').mockReturnValue(0);
  await gateway.init(options());
  await hasSeen('connected');
  // The new broker knows no sessions, so the reconnect reports none present. It must be in place
  // before the sockets are cut.
  await startBroker();
  sockets.clients.forEach((socket) => socket.terminate());
  await hasSeen('messages_lost');
  expect(seen.slice(-2)).toEqual(['connected', 'messages_lost']);
});

test('does not connect when signed out or when the attempt was cancelled', async () => {
  const connections = jest.fn();
  sockets.on('connection', connections);
  // Not awaited, so that `disconnect` raises the attempt counter while this attempt is still under
  // way, which then stops before creating a client.
  void gateway.init(options());
  await gateway.disconnect();
  await gateway.init(null);
  await gateway.connect();
  await gateway.init(options({ uri: '' }));
  // Leaves time for an unwanted connection to reach the server.
  await new Promise((go) => setTimeout(go, 100));
  expect(connections).not.toHaveBeenCalled();
});
