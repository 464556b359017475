import { randomUUID } from 'node:crypto';
import { MeetParticipantType, type MeetParticipantRecord, type MeetRecord } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { users, type User } from '../core/people.ts';
import { createServer } from '../core/server.ts';
import type { Settings } from '../core/settings.ts';
import { openSession } from '../core/sessions.ts';
import { createAccount } from '../users/accounts.ts';
import { saveCommunities, saveSports } from '../users/changes.ts';
import { network } from '../../test/network.ts';

const TENNIS = 2;
const HO_CHI_MINH_CITY = 1;
const HOUR = 3600;

interface Answer {
  status: number;
  body: any;
}

export interface Client {
  id: number;
  get(path: string): Promise<Answer>;
  post(path: string, body?: object): Promise<Answer>;
  put(path: string, body?: object): Promise<Answer>;
  del(path: string): Promise<Answer>;
  /** Answers a meet: the status that was wished, and the entry that came of it. */
  answer(meetId: number, status: number, more?: object): Promise<MeetParticipantRecord>;
}

/** A server with an empty world in this process, and people who call it. */
export async function startServer(settings: Partial<Settings> = {}) {
  let server = await createServer({ port: 0, ...settings });

  function newPerson(name: string, about: Partial<User> = {}): Client {
    const account = createAccount({
      name,
      email: `${randomUUID()}@example.com`,
      password: null,
      locale: 'en',
    });
    users.patch(account.id, about);
    saveCommunities(users.get(account.id)!, [HO_CHI_MINH_CITY], HO_CHI_MINH_CITY);
    if (!about.sport_level_ids) saveSports(users.get(account.id)!, [2103], []);
    const authorization = `Bearer ${openSession(account.id, 'test')}`;
    const call =
      (method: string) =>
      async (path: string, body?: object): Promise<Answer> => {
        const reply = await network.fetch(`${server.url}/api${path}`, {
          method,
          headers: { authorization, 'content-type': 'application/json' },
          body: method === 'GET' ? undefined : JSON.stringify(body ?? {}),
        });
        const text = await reply.text();
        return { status: reply.status, body: text ? JSON.parse(text) : null };
      };
    const client = {
      id: account.id,
      get: call('GET'),
      post: call('POST'),
      put: call('PUT'),
      del: call('DELETE'),
    };
    return {
      ...client,
      async answer(meetId, status, more = {}) {
        const entry = { ref_type: MeetParticipantType.User, ref_id: account.id, status, ...more };
        return (await client.post(`/meets/${meetId}/participants`, entry)).body;
      },
    };
  }

  return {
    newPerson,
    close: () => server.close(),
    /** With the same database, if that is a file; after a while, if a time is given. */
    async restart(at?: number) {
      await server.close();
      if (at != null) clock.set(at * 1000);
      server = await createServer({ port: 0, ...settings });
    },
  };
}

/** A public tennis meet tomorrow with three places, to which everybody is let in. */
export async function newMeet(host: Client, about: object = {}): Promise<MeetRecord> {
  const { status, body } = await host.post('/meets', {
    start_datetime: clock.now() + 24 * HOUR,
    duration: 2 * HOUR,
    community_id: HO_CHI_MINH_CITY,
    sport_id: TENNIS,
    num_players: 3,
    auto_approval: true,
    allow_plus_one: true,
    ...about,
  });
  if (status !== 200) throw new Error(`No meet: ${status} ${JSON.stringify(body)}`);
  return body;
}
