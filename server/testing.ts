import { randomUUID } from 'node:crypto';
import { setTimeout as pause } from 'node:timers/promises';
import {
  communitiesById,
  GroupUserStatus,
  GroupVisibility,
  NEXT_PART_HEADER,
  type ClubRecord,
  type LiveMessage,
} from '../contract/index.ts';
import { network } from '../test/network.ts';
import { communityTopic, userTopic } from './core/live/broker.ts';
import { publish } from './core/live/publish.ts';
import { clock } from './core/clock.ts';
import { users, type User } from './core/data/users.ts';
import { createServer } from './server.ts';
import { openSession } from './core/auth/sessions.ts';
import { settings as running, type Settings } from './core/settings.ts';
import { createAccount, saveCommunities, saveSports } from './users/index.ts';

const HO_CHI_MINH_CITY = 1;
const TENNIS = 2;
const TENNIS_BEGINNER = 2102;

interface Answer {
  status: number;
  body: any;
  /** Where a list goes on that was sent in part. */
  next?: string;
}
type Send = (path: string, body?: object) => Promise<Answer>;

/** An API client for a signed-in user. */
export interface Client {
  id: number;
  token: string;
  get: Send;
  post: Send;
  put: Send;
  del: Send;
}

/** Starts an empty server in this process, with helpers to create clients. */
export async function startServer(settings: Partial<Settings> = {}) {
  let server = await createServer({ port: 0, devEndpoints: true, ...settings });

  const sender =
    (method: string, token: string): Send =>
    async (path, body) => {
      const reply = await network.fetch(`${server.url}/api${path}`, {
        method,
        headers: { 'content-type': 'application/json', ...(token && { authorization: `Bearer ${token}` }) },
        body: method === 'GET' ? undefined : JSON.stringify(body ?? {}),
      });
      const text = await reply.text();
      const next = reply.headers.get(NEXT_PART_HEADER) ?? undefined;
      return { status: reply.status, body: text ? JSON.parse(text) : null, next };
    };
  const phones: { endAsync(force: boolean): Promise<void> }[] = [];
  const listeners = new Map<LiveMessage[], number>();
  let markers = 0;
  const client = (id: number, token: string): Client => {
    const [get, post, put, del] = ['GET', 'POST', 'PUT', 'DELETE'].map((method) => sender(method, token));
    return { id, token, get: get!, post: post!, put: put!, del: del! };
  };

  return {
    get url() {
      return server.url;
    },
    /** Without a session. */
    anybody: client(0, ''),

    /** Reuses a session from an earlier server on the same database file. */
    clientWith: ({ id, token }: Client) => client(id, token),

    /** By default the user plays tennis in Ho Chi Minh City. */
    newPerson(name: string, about: Partial<User> = {}, community = HO_CHI_MINH_CITY): Client {
      if (!communitiesById.has(community)) throw new Error(`There is no community ${community}.`);
      const email = `${randomUUID()}@example.com`;
      const { id } = createAccount({ name, email, password: null, locale: 'en' });
      saveCommunities(users.get(id)!, [community], community);
      saveSports(users.get(id)!, [TENNIS_BEGINNER], []);
      users.patch(id, about);
      return client(id, openSession(id, 'test'));
    },

    /** Collects the live updates that the user receives from now on. Needs the jest environment "node". */
    async heardBy({ id, token }: Client, community = HO_CHI_MINH_CITY): Promise<LiveMessage[]> {
      const { connect } = await import('mqtt');
      const phone = connect(`${server.url.replace('http', 'ws')}/live`, {
        username: `${running.mqttUser}:${id}`,
        password: `${running.mqttPassword}:${token}`,
        clientId: `${id}-phone`,
        protocolVersion: 4,
      });
      phones.push(phone);
      const heard: LiveMessage[] = [];
      phone.on('message', (_topic, payload) => heard.push(JSON.parse(String(payload)) as LiveMessage));
      await phone.subscribeAsync([userTopic(id), communityTopic(community)], { qos: 1 });
      listeners.set(heard, id);
      return heard;
    },

    /** Takes out of lists of `heardBy` what has been published so far. */
    async takeHeard(...lists: LiveMessage[][]): Promise<LiveMessage[][]> {
      // Debounced like other updates and published after them, so it arrives last.
      const group_id = -++markers;
      publish('load_group', { group_id }, { users: lists.map((list) => listeners.get(list)!) });
      const isMarker = ({ type, payload }: LiveMessage) =>
        type === 'load_group' && payload.group_id === group_id;
      while (!lists.every((list) => list.some(isMarker))) await pause(20);
      return lists.map((list) => list.splice(0).filter((message) => !isMarker(message)));
    },

    async close() {
      await Promise.all(phones.map((phone) => phone.endAsync(true)));
      await server.close();
    },

    /** Keeps the database if it is a file. `at` sets the clock, to simulate downtime. */
    async restart(at?: number) {
      await server.close();
      if (at != null) clock.set(at * 1000);
      server = await createServer({ port: 0, devEndpoints: true, ...settings });
    },
  };
}

/** Seeds the demo world at a fixed Saturday, so that tests don't depend on when they run. */
export async function startDemoWorld(moment = '2026-12-26T10:00:00Z') {
  const server = await startServer();
  const { status } = await server.anybody.post('/dev/reset', {
    world: 'full',
    at: Date.parse(moment) / 1000,
  });
  if (status !== 200) throw new Error(`The demo world could not be built: ${status}`);
  return server;
}

/** Reads a list to its end, as the app does. `path` has a query. */
export async function wholeList<T extends { id: number | string }>(
  client: Client,
  path: string,
): Promise<T[]> {
  const found: T[] = [];
  for (let skip: string | undefined = '0'; skip;) {
    const { body, next }: Answer = await client.get(`${path}&skip=${skip}`);
    found.push(...(body.meets ?? body));
    skip = next;
  }
  return found;
}

/** A public tennis club that approves requests automatically, with these members. */
export async function newClub(
  admin: Client,
  members: Client[] = [],
  about: object = {},
): Promise<ClubRecord> {
  const club = {
    name: 'Smash',
    community_id: HO_CHI_MINH_CITY,
    sport_id: TENNIS,
    visibility: GroupVisibility.Public,
  };
  const { status, body } = await admin.post('/groups', { ...club, enable_auto_approval: true, ...about });
  if (status !== 200) throw new Error(`No club: ${status} ${JSON.stringify(body)}`);
  for (const member of members)
    await member.put(`/groups/${body.id}/users/${member.id}`, {
      status: GroupUserStatus.Member,
      access_token: body.access_token,
    });
  return body;
}
