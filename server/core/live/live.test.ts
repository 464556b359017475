/** @jest-environment node */
import { once } from 'node:events';
import { connect, type IClientOptions, type MqttClient } from 'mqtt';
import { WebSocket } from 'ws';
import type { LiveMessage } from '../../../contract/index.ts';
import { startServer, type Client } from '../../testing.ts';
import { communityTopic, userTopic } from './broker.ts';
import { transaction } from '../data/db.ts';
import { settings } from '../settings.ts';
import { recentViewers, recordViewer, publish } from './publish.ts';
import { clock } from '../clock.ts';

const { mqttUser, mqttPassword } = settings;
let server: Awaited<ReturnType<typeof startServer>>;
let ana: Client;
let bo: Client;
const open: MqttClient[] = [];
beforeAll(async () => {
  server = await startServer();
  [ana, bo] = [server.newPerson('Ana'), server.newPerson('Bo', {}, 4)];
});
afterEach(() => Promise.all(open.splice(0).map((client) => client.endAsync(true))));
afterAll(() => server.close());

/** An MQTT client, with its received messages and connection result. */
function phone(who: Client, options: IClientOptions = {}) {
  const client = connect(server.url.replace('http', 'ws') + '/live', {
    username: `${mqttUser}:${who.id}`,
    password: `${mqttPassword}:${who.token}`,
    clientId: `${who.id}-phone`,
    clean: false,
    reconnectPeriod: 0,
    protocolVersion: 4,
    ...options,
  });
  open.push(client);
  const heard: LiveMessage[] = [];
  client.on('message', (_topic, payload) => heard.push(JSON.parse(String(payload))));
  const answer = new Promise<number>((resolve) => {
    client.once('connect', () => resolve(0));
    client.once('error', (error) => resolve((error as { code?: number }).code ?? -1));
  });
  return { client, heard, answer };
}

const moment = (ms = 450) => new Promise((resolve) => setTimeout(resolve, ms));
const types = (messages: LiveMessage[]) => messages.map(({ type }) => type);

test("connecting requires the user's own session", async () => {
  const password = `${mqttPassword}:${ana.token}`;
  expect(await phone(ana).answer).toBe(0);
  expect(await phone(ana, { password: mqttPassword }).answer).toBe(4);
  expect(await phone(ana, { password: `${mqttPassword}:nonsense` }).answer).toBe(4);
  expect(await phone(bo, { password }).answer).toBe(4);
  expect(await phone(ana, { clientId: `${bo.id}-phone` }).answer).toBe(4);
});

test("a client receives only its user's and communities' topics, and cannot publish", async () => {
  const { client, heard, answer } = phone(ana);
  await answer;
  const granted = async (topic: string) =>
    (await client.subscribeAsync(topic, { qos: 1 }).catch(() => null))?.[0]?.qos === 1;
  expect(await granted(userTopic(ana.id))).toBe(true);
  expect(await granted(communityTopic(1))).toBe(true);
  for (const topic of [userTopic(bo.id), communityTopic(4), '#', `${settings.environment}/users/+`])
    expect([topic, await granted(topic)]).toEqual([topic, false]);

  const other = phone(bo);
  await other.answer;
  const closed = new Promise<void>((resolve) => other.client.once('close', () => resolve()));
  other.client.publish(userTopic(ana.id), '{"type":"delete_meet"}', { qos: 0 });
  await closed;
  expect(heard).toEqual([]);
});

test('equal messages are debounced, and community members do not get them twice', async () => {
  const { client, heard, answer } = phone(ana);
  await answer;
  await client.subscribeAsync([userTopic(ana.id), communityTopic(1)], { qos: 1 });
  transaction(() => {
    for (let i = 0; i < 60; i++)
      publish('load_meet', { meet_id: 7 }, { users: [ana.id, bo.id], community: 1 });
    publish('load_group', { group_id: 3 }, { users: [ana.id] });
  });
  expect(() =>
    transaction(() => {
      publish('delete_meet', { meet_id: 7 }, { users: [ana.id] });
      throw new Error('undone');
    }),
  ).toThrow('undone');
  // Debounced as well and published last, so it arrives last.
  publish('load_channel', { channel_id: 'last' }, { users: [ana.id] });
  while (!types(heard).includes('load_channel')) await moment(20);
  expect(types(heard).toSorted()).toEqual(['load_channel', 'load_group', 'load_meet']);
});

test('a message with content is the same for all, so that the queues hold it once', async () => {
  const phones = [phone(ana), phone(bo)];
  for (const [i, { client, answer }] of phones.entries()) {
    await answer;
    await client.subscribeAsync(userTopic([ana, bo][i]!.id), { qos: 1 });
  }
  publish('channel_message', { channel_id: 'c' } as never, { users: [ana.id, bo.id] });
  while (!phones.every(({ heard }) => heard.length)) await moment(20);
  expect(phones[0]!.heard).toEqual(phones[1]!.heard);
});

test('a message that is repeated again and again is sent ever more rarely', async () => {
  const { heard, answer, client } = phone(ana);
  await answer;
  await client.subscribeAsync(userTopic(ana.id), { qos: 1 });
  for (let change = 0; change < 60; change++) {
    publish('load_meet', { meet_id: 9999 }, { users: [ana.id] });
    await moment(50);
  }
  expect(heard.length).toBeLessThan(5);
  // The last change is never lost.
  const before = heard.length;
  publish('load_meet', { meet_id: 9999 }, { users: [ana.id] });
  while (heard.length === before) await moment(20);
});

test('a reconnecting client gets up to 500 missed messages from the last day', async () => {
  const away = phone(ana, { clientId: `${ana.id}-tablet` });
  await away.answer;
  await away.client.subscribeAsync(userTopic(ana.id), { qos: 1 });
  await away.client.endAsync();
  const atHome = phone(ana);
  await atHome.answer;
  await atHome.client.subscribeAsync(userTopic(ana.id), { qos: 1 });
  const missed = async (from: number, to: number) => {
    for (let id = from; id <= to; id++) publish('load_meet', { meet_id: id }, { users: [ana.id] });
    while (atHome.heard.length < to) await moment(20);
  };
  const pass = (hours: number) => clock.set(clock.nowMs() + hours * 3600_000);
  await missed(1, 2);
  pass(23);
  await missed(3, 505);
  pass(2);
  const back = phone(ana, { clientId: `${ana.id}-tablet` });
  await back.answer;
  const ids = () => back.heard.map(({ payload }) => (payload as { meet_id: number }).meet_id);
  while (ids().at(-1) !== 505) await moment(20);
  expect([ids().length, Math.min(...ids()), Math.max(...ids())]).toEqual([500, 6, 505]);

  // After a day it has to subscribe again.
  await back.client.endAsync();
  await missed(506, 506);
  pass(25);
  await missed(507, 507);
  const later = phone(ana, { clientId: `${ana.id}-tablet` });
  await later.answer;
  await missed(508, 508);
  await moment();
  expect(later.heard).toEqual([]);
});

test('a client that returns after a quiet day gets what it misses next', async () => {
  const connected = async () => {
    const client = phone(ana, { clientId: `${ana.id}-laptop` });
    await client.answer;
    await client.client.subscribeAsync(userTopic(ana.id), { qos: 1 });
    return client;
  };
  const change = async (meet_id: number) => {
    publish('load_meet', { meet_id }, { users: [ana.id] });
    await moment();
  };
  await (await connected()).client.endAsync();
  await change(601);
  clock.set(clock.nowMs() + 26 * 3600_000);
  const back = await connected();
  await change(602);
  await back.client.endAsync();
  await change(603);
  const { heard } = await connected();
  while (!heard.length) await moment(20);
  expect(heard.map(({ payload }) => payload)).toEqual([{ meet_id: 603 }]);
});

test('the connection ends with the session', async () => {
  const cy = server.newPerson('Cy');
  const { client, answer } = phone(cy);
  await answer;
  const closed = new Promise<void>((resolve) => client.once('close', () => resolve()));
  await cy.del('/auth/token');
  await closed;
  expect(await phone(cy).answer).toBe(5);
});

test('the server stops at once although a connection never signed in', async () => {
  const socket = new WebSocket(server.url.replace('http', 'ws') + '/live', 'mqtt');
  await once(socket, 'open');
  const before = performance.now();
  await server.restart();
  expect(performance.now() - before).toBeLessThan(10_000);
});

test('fetching an object subscribes to its changes for three hours', () => {
  recordViewer('meet', 5, ana.id);
  clock.set(clock.nowMs() + 7200_000);
  recordViewer('meet', 5, bo.id);
  expect(recentViewers('meet', 5)).toEqual([ana.id, bo.id]);
  clock.set(clock.nowMs() + 7200_000);
  expect(recentViewers('meet', 5)).toEqual([bo.id]);
});
