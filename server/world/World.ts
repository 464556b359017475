import { instantAt, wallTimeAt, communitiesById } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import type { InProcessRouter } from '../core/http/inProcess.ts';
import { jobs } from '../core/jobs.ts';
import { openSession } from '../core/auth/sessions.ts';
import { Random } from './random.ts';

const HOUR = 3600;
const DAY = 24 * HOUR;
/** People write and sign up between these local hours. */
const AWAKE = [7, 21.5] as const;

/** A user in the demo world. The account exists from `joined` on. */
export interface Person {
  /** For the demo sign-in accounts: the part before "@demo.test". */
  key: string | null;
  id: number;
  name: string;
  community: number;
  sports: number[];
  /** By sport id, from 1 (beginner) to 6. */
  levels: Record<number, number>;
  joined: number;
}

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

/**
 * Simulates a year in seven towns, ending at `now`. Seed scripts schedule actions, and `play` runs them in
 * order through the API's handlers, so that counts, notifications and awards are consistent.
 */
export class World {
  readonly now: number;
  readonly random = new Random('zumaro');
  readonly people: Person[] = [];
  private readonly calls: InProcessRouter;
  private readonly moments: { time: number; act: () => unknown }[] = [];
  /** Time zone conversion is slow, and scripts ask for the same times again and again. */
  private readonly instants = new Map<string, number>();
  private readonly tokens = new Map<number, string>();
  /** Ids that seed scripts register by name, for use by other scripts. */
  private readonly named = new Map<string, number | string>();

  constructor(calls: InProcessRouter, now: number) {
    this.calls = calls;
    this.now = now;
  }

  get beginning(): number {
    return this.now - 365 * DAY;
  }

  at(time: number, act: () => unknown): void {
    this.moments.push({ time: Math.max(this.beginning, Math.floor(time)), act });
  }

  /** The Unix time of a local hour in the community, `days` from today: `on(1, -3, 18.5)`. */
  on(community: number, days: number, hour: number): number {
    const key = `${community} ${days} ${hour}`;
    if (!this.instants.has(key)) {
      const zone = communitiesById.get(community)!.timezone;
      const today = wallTimeAt(this.now, zone);
      this.instants.set(key, instantAt({ ...today, day: today.day + days }, hour * HOUR, zone));
    }
    return this.instants.get(key)!;
  }

  /** The last full or half hour up to `time` at which the local time is between the hours `from` and `to`. */
  lastSlot(community: number, time: number, from: number, to: number): number {
    const slot = time - (time % (HOUR / 2));
    for (let day = Math.ceil((time - this.now) / DAY) + 1; ; day--)
      if (this.on(community, day, from) <= slot) return Math.min(slot, this.on(community, day, to));
  }

  /** `time` itself, or the evening before if it is night there. */
  daytime(community: number, time: number): number {
    const slot = this.lastSlot(community, Math.floor(time), ...AWAKE);
    return time - slot < HOUR / 2 ? time : slot + HOUR / 2;
  }

  person(key: string): Person {
    const found = this.people.find((person) => person.key === key);
    if (!found) throw new Error(`Nobody in the demo world is called ${key}.`);
    return found;
  }

  of = (community: number) => this.people.filter((person) => person.community === community);

  remember<T extends number | string>(name: string, id: T): T {
    this.named.set(name, id);
    return id;
  }
  recall<T extends number | string>(name: string): T {
    const id = this.named.get(name);
    if (id == null) throw new Error(`The demo world has no ${name} yet.`);
    return id as T;
  }

  /** An API client for the person: `await world.as(linh).post('/meets', { … })`. */
  as(person: Person) {
    const send =
      (method: Method) =>
      async <T = unknown>(path: string, body?: object): Promise<T> => {
        if (!this.tokens.has(person.id)) this.tokens.set(person.id, openSession(person.id, 'demo world'));
        try {
          return (await this.calls.call(method, `/api${path}`, this.tokens.get(person.id)!, body)) as T;
        } catch (cause) {
          throw new Error(`${person.name} was refused: ${method} ${path}`, { cause });
        }
      };
    return { get: send('GET'), post: send('POST'), put: send('PUT'), del: send('DELETE') };
  }

  async play(): Promise<void> {
    clock.pause();
    clock.set(this.beginning * 1000);
    // An action may schedule more actions, so the list is reread each time.
    for (let played = 0; ; played++) {
      const next = this.earliest(played);
      // Actions scheduled after `now` are not run.
      if (!next || next.time > this.now) break;
      jobs.runDue(next.time);
      clock.set(next.time * 1000);
      await next.act();
    }
    jobs.runDue(this.now);
    clock.set(this.now * 1000);
  }

  private sorted = 0;
  private earliest(index: number) {
    if (this.sorted !== this.moments.length) {
      const rest = this.moments.splice(index).toSorted((a, b) => a.time - b.time);
      this.moments.push(...rest);
      this.sorted = this.moments.length;
    }
    return this.moments[index];
  }
}
