import { randomUUID } from 'node:crypto';
import { sportsById } from 'contract';
import { network } from './network';

const TENNIS = 2;

export interface Player {
  userId: number;
  email: string;
  password: string;
}

/** Set by `environment.js`. */
declare const startSharedBackEnd: () => Promise<string>;

export interface BackEnd {
  url: string;
  /** Disconnects everybody, and leaves nothing behind for the next test file. */
  stop(): Promise<void>;
  /** Somebody who has accepted the terms, plays tennis and belongs to a community. */
  newPlayer(): Promise<Player>;
  /** Calls a development endpoint: `dev('PUT', 'clock', { by: 60 })`. */
  dev(method: string, name: string, body?: object): Promise<any>;
}

/** A back end without seed data for one test file, in a child process that later files use again. */
export async function startBackEnd(): Promise<BackEnd> {
  const url = await startSharedBackEnd();
  const ask = async (method: string, path: string, body: object = {}, token = '') => {
    const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` };
    const reply = await network.fetch(`${url}/api${path}`, { method, headers, body: JSON.stringify(body) });
    if (!reply.ok) throw new Error(`${method} ${path} answered ${reply.status}`);
    const text = await reply.text();
    return text ? JSON.parse(text) : undefined;
  };
  const dev: BackEnd['dev'] = (method, name, body) => ask(method, `/dev/${name}`, body);
  const reset = () => dev('POST', 'reset', { world: 'empty' });
  await reset();
  return {
    url,
    dev,
    async newPlayer() {
      const account = { name: 'Kim Lee', email: `${randomUUID()}@example.com`, password: 'secret1' };
      const { auth_token: token, user_id: userId } = await ask('POST', '/users', account);
      const change = (what: string, body?: object) => ask('PUT', `/users/${userId}/${what}`, body, token);
      await change('terms');
      await change('sports', {
        sport_level_ids: [sportsById.get(TENNIS)!.levels[2]!.id],
        sport_position_ids: [],
      });
      await change('communities', { community_ids: [1, 4], active_community_id: 4 });
      return { userId, email: account.email, password: account.password };
    },
    stop: reset,
  };
}
