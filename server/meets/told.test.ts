/** Whatever hosts and players do in a meet: spots go in order, and everybody has read how things stand for them. */
import {
  MeetParticipantStatus,
  MeetPrivacy,
  type MeetParticipantRecord,
  type MeetRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { users } from '../core/data/users.ts';
import { notices } from '../core/live/notify.ts';
import { newClub, startServer, type Client } from '../testing.ts';
import { dice, FRIDAY, pass } from '../toldTable.ts';
import { maySeeMeet } from './people.ts';
import { meets } from './stored.ts';
import { answer, newMeet } from './testing.ts';

type TestServer = Awaited<ReturnType<typeof startServer>>;
type Entry = MeetParticipantRecord;
type Status = MeetParticipantStatus;

const { Approved, Declined, Invited, Requested, Spectator, Waitlist } = MeetParticipantStatus;
const MINUTE = 60;
const STEPS = 40;
/** To try more meets: `TOLD_ROUNDS=100 npx jest meets/told`. To repeat one: `TOLD_SEED=17 TOLD_ROUNDS=1`. */
const ROUNDS = Number(process.env.TOLD_ROUNDS ?? 10);
const FIRST = Number(process.env.TOLD_SEED ?? 1);

/** What somebody knows about the meet. `company` is whether anybody else plays. */
interface Known {
  plays: boolean;
  hosts: boolean;
  coaches: boolean;
  company: boolean;
}

const isIn = ({ status }: Entry) => status !== Invited && status !== Declined;
const isPlaying = ({ status, is_coach }: Entry) => status === Approved && !is_coach;

function truthFor({ id }: Client, { participants }: MeetRecord): Known {
  const own = participants.find(({ reference_id }) => reference_id === id)!;
  return {
    plays: own.status === Approved,
    hosts: own.is_host && isIn(own),
    coaches: own.is_coach && isIn(own),
    company: participants.some((entry) => entry !== own && isPlaying(entry)),
  };
}

/** What somebody believes after a notification. Of what is about themselves, they open the meet and see who plays. */
function read(known: Known, { title, body }: { title: string; body: string }, company: boolean): Known {
  const next = { ...known };
  const [, isOver, role] = /^You're (no longer )?(host|coach)ing/.exec(title) ?? [];
  if (role) next[role === 'host' ? 'hosts' : 'coaches'] = !isOver;
  if (title === "You're in!") next.plays = true;
  if (title === "You're on the waitlist" || body.includes('no longer have a spot')) next.plays = false;
  if (title === 'No spot this time') next.plays = next.hosts = next.coaches = false;
  if (/^You're|^No spot/.test(title)) next.company = company;
  if (title.endsWith(' is playing')) next.company = true;
  if (title.endsWith(" can't make it")) next.company = false;
  return next;
}

const PLAYERS = ['Ana', 'Bo', 'Cy', 'Dan'];

/** A host invites a coach and four players. Only a club's meet is public. */
async function startMeet(server: TestServer, roll: (sides: number) => number) {
  const host = server.newPerson('Host');
  const people = new Map(['Coach', ...PLAYERS].map((name) => [name, server.newPerson(name)]));
  const club = await newClub(host, [...people.values()]);
  const isPrivate = roll(2) === 0;
  const meet = await newMeet(host, {
    name: 'Meet',
    num_players: 2 + roll(3),
    ...(isPrivate ? { privacy: MeetPrivacy.Private } : { groups: [{ groupId: club.id }] }),
    participants: [...people].map(([name, { id }]) => ({
      reference_id: id,
      status: Invited,
      is_coach: name === 'Coach',
    })),
  });
  return { host, people, meet, pick: <T>(list: readonly T[]): T => list[roll(list.length)]! };
}
type Scene = Awaited<ReturnType<typeof startMeet>>;

const AWAY = [Invited, Declined, Spectator];
const IS_WAITLISTED = 'is put on the waitlist';
const IS_REMOVED = 'is removed';
const REMOVED = { status: Spectator, is_host: false, is_coach: false };

/** What happens to somebody with one of these statuses: they answer, or a host changes them in the list or the form. */
const CHANGES: [
  event: string,
  weight: number,
  who: 'player' | 'coach',
  from: readonly Status[],
  by: 'themselves' | 'list' | 'form',
  change: Partial<Entry>,
][] = [
  ['joins', 8, 'player', AWAY, 'themselves', { status: Approved }],
  ["can't go", 4, 'player', [Approved, Waitlist], 'themselves', { status: Declined }],
  ['accepts', 4, 'coach', [Invited], 'themselves', { status: Spectator }],
  ["can't go", 1, 'coach', [Spectator], 'themselves', { status: Declined }],
  ['is let in', 3, 'player', [Requested, Waitlist], 'list', { status: Approved }],
  [IS_WAITLISTED, 3, 'player', [Approved], 'list', { status: Waitlist }],
  [IS_REMOVED, 2, 'player', [Approved, Waitlist, Requested], 'list', REMOVED],
  [IS_REMOVED, 1, 'coach', [Spectator], 'list', REMOVED],
  ['no longer coaches', 1, 'coach', [Spectator], 'list', { is_coach: false }],
  ['is invited again', 2, 'player', [Declined, Spectator], 'list', { status: Invited }],
  ['has another shirt', 2, 'player', [...AWAY, Approved, Waitlist, Requested], 'list', { jersey: '7' }],
  ['is made coach', 2, 'coach', [Declined, Spectator], 'form', { is_coach: true }],
  ['is made host', 1, 'player', [Approved], 'form', { status: Spectator, is_host: true }],
];
const BAG = CHANGES.flatMap((change) => Array<typeof change>(change[1]).fill(change));

const ownEntry = ({ participants }: MeetRecord, { id }: Client): Entry =>
  participants.find(({ reference_id }) => reference_id === id)!;
const playersIn = ({ participants }: MeetRecord) => participants.filter(({ status }) => status === Approved);
const isFull = (meet: MeetRecord) => playersIn(meet).length >= meet.num_players;

async function changeSomebody({ host, people, meet, pick }: Scene) {
  const name = pick([...people.keys()]);
  const person = people.get(name)!;
  const { id, status, is_host } = ownEntry(meet, person);
  const possible = BAG.filter(
    ([event, , who, from, by]) =>
      (who === 'coach') === (name === 'Coach') &&
      from.includes(status) &&
      !(event === 'is let in' && isFull(meet)) &&
      !(by === 'list' && is_host),
  );
  const [event, , , , by, change] = pick(possible);
  const path = `/meets/${meet.id}`;
  if (by === 'list') await host.put(`${path}/participants/${id}`, change);
  else if (by === 'form') await host.put(path, { participants: [{ id, ...change }] });
  else await answer(person, meet.id, change.status === Approved && isFull(meet) ? Waitlist : change.status!);
  return { event, name, id, isOwn: by === 'themselves' };
}

/** Spots go to whoever has waited longest. Those in `kept`, whom a host has put on the waitlist, only get others. */
function* wrongSpots(
  now: MeetRecord,
  before: MeetRecord,
  kept: Set<number>,
  { id: changed, event }: { id: number; event: string },
) {
  const earlier = new Map(before.participants.map((entry) => [entry.id, entry]));
  const waiting = now.participants.filter(({ status }) => status === Waitlist);
  const promoted = playersIn(now).filter(({ id }) => id !== changed && earlier.get(id)!.status === Waitlist);
  const waitsLonger = ({ id }: Entry) =>
    waiting.some(
      (other) =>
        !kept.has(other.id) && other.last_status_updated_at < earlier.get(id)!.last_status_updated_at,
    );
  const isPlayer = (meet: MeetRecord) => playersIn(meet).some(({ id }) => id === changed);
  const hasLeft = event !== IS_WAITLISTED && isPlayer(before) && !isPlayer(now);
  if (playersIn(now).length > now.num_players) yield 'There are too many players.';
  if (!isFull(now) && waiting.some(({ id }) => !kept.has(id))) yield 'Somebody waits, but a spot is free.';
  if (promoted.length > 1) yield 'Two have got one spot.';
  if (promoted.some(({ id }) => kept.has(id)) && !hasLeft)
    yield 'Whom a host has put on the waitlist is in again.';
  if (hasLeft && !promoted.length && waiting.length) yield 'Somebody waits, but another spot is free.';
  if (promoted.some(waitsLonger)) yield 'Somebody has waited longer.';
}

/** Whoever is in knows what they do there. Who would come in vain knows whether anybody plays. Hosts read of everybody. */
function wrongBeliefs(belief: Known, truth: Known, { num_players }: MeetRecord): string[] {
  const comesForOthers = !truth.hosts && (truth.coaches || (truth.plays && num_players === 2));
  const keys = Object.keys(truth) as (keyof Known)[];
  return keys
    .filter((key) => belief[key] !== truth[key] && (key !== 'company' || comesForOthers))
    .map((key) => `believes that "${key}" is ${belief[key]}`);
}

async function playOne(seed: number): Promise<string[]> {
  clock.set(FRIDAY);
  const server = await startServer();
  const scene = await startMeet(server, dice(seed * 7919));
  const { host, people } = scene;
  const known = new Map([...people].map(([name, person]) => [name, truthFor(person, scene.meet)]));
  const kept = new Set<number>();
  const removed = new Set<string>();
  const log: string[] = [];
  let wrong: string[] = [];
  for (let step = 0; step < STEPS && !wrong.length; step++) {
    const before = scene.meet;
    const { event, name, id, isOwn } = await changeSomebody(scene);
    log.push(`${name} ${event}`);
    pass(MINUTE);
    const now: MeetRecord = (await host.get(`/meets/${before.id}`)).body;
    scene.meet = now;
    if (event === IS_WAITLISTED) kept.add(id);
    if (event === IS_REMOVED) removed.add(name);
    wrong = [...wrongSpots(now, before, kept, { id, event })];
    // Now they wait as all others.
    if (isFull(now)) kept.clear();

    for (const [reader, person] of people) {
      const truth = truthFor(person, now);
      let belief = known.get(reader)!;
      for (const notice of notices.where({ user_id: person.id }).toSorted((a, b) => (a.id < b.id ? 1 : -1))) {
        log.push(`  ${reader}: ${notice.title}: ${notice.body}`);
        belief = read(belief, notice, truth.company);
        notices.remove(notice.id);
      }
      // Whoever answers sees the meet.
      if (isOwn && reader === name) belief = truth;
      known.set(reader, belief);
      wrong.push(...wrongBeliefs(belief, truth, now).map((each) => `${reader} ${each}.`));
      if (ownEntry(now, person).status !== Spectator || truth.hosts || truth.coaches) removed.delete(reader);
      const opens = maySeeMeet(users.get(person.id)!, meets.get(now.id)!);
      if (opens === (removed.has(reader) && now.privacy === MeetPrivacy.Private))
        wrong.push(`${reader} ${opens ? 'still opens' : "can't open"} the meet.`);
    }
  }
  await server.close();
  clock.reset();
  return wrong.length ? [`${seed}:`, ...wrong, ...log] : [];
}

test('in a random meet, spots go in order, and everybody knows how things stand for them', async () => {
  for (let seed = FIRST; seed < FIRST + ROUNDS; seed++) expect(await playOne(seed)).toEqual([]);
}, 600_000);
