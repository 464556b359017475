/** Whatever happens to a weekly class: whoever is to come is in its meets, and knows when to come, and as what. */
import { randomUUID } from 'node:crypto';
import { MeetParticipantStatus } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { notices } from '../core/live/notify.ts';
import { entryOf, meets, type Meet } from '../meets/index.ts';
import { answer } from '../meets/testing.ts';
import { newClub, startServer, type Client } from '../testing.ts';
import { dice, FRIDAY, pass } from '../toldTable.ts';
import { isAhead } from './comingMeets.ts';
import { comingMeetsOf } from './publish.ts';
import { schedules } from './stored.ts';

type TestServer = Awaited<ReturnType<typeof startServer>>;

const { Approved, Declined, Spectator, Waitlist } = MeetParticipantStatus;
const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
const WEEK = 7 * DAY;
const STEPS = 25;
/** To try more classes: `TOLD_ROUNDS=100 npx jest schedules/told`. To repeat one: `TOLD_SEED=17 TOLD_ROUNDS=1`. */
const ROUNDS = Number(process.env.TOLD_ROUNDS ?? 10);
const FIRST = Number(process.env.TOLD_SEED ?? 1);

const MONDAY = Date.parse('2027-03-01T00:00+07:00') / 1000;
const weekOf = (start: number) => Math.floor((start - MONDAY) / WEEK);

/** What somebody knows about one week. */
interface Known {
  plays: boolean;
  coaches: boolean;
  /** Since Monday. */
  at: number;
  /** The time that they have read of this week by itself. */
  own?: number;
}

/** Somebody who knows only what they have read. */
class Person {
  readonly weeks: Known[] = Array(20).fill({ plays: false, coaches: false, at: 0 });
  constructor(
    readonly name: string,
    readonly client: Client,
    readonly isPlayer: boolean,
  ) {}

  truthIn(meet: Meet): Known {
    const own = entryOf(meet, this.client.id);
    const at = (meet.start_datetime - MONDAY) % WEEK;
    return { plays: own?.status === Approved, coaches: own?.is_coach ?? false, at, own: at };
  }

  read(title: string, text: string): void {
    if (/ can't make it$| is playing$|^New in /.test(title)) return;
    const body = text.replaceAll('\u00a0', ' ');
    const [, day, time] = /(\d+ \w+), (\d+:\d+ [AP]M)/.exec(body)!;
    const start = Date.parse(`${day} 2027 ${time} GMT+0700`) / 1000;
    const [week, at] = [weekOf(start), (start - MONDAY) % WEEK];
    const change: Partial<Known> = {};
    if (title.includes(' coaching ')) change.coaches = !title.includes('no longer');
    if (title.startsWith('No spot')) change.plays = false;
    if (body.includes('every week after'))
      for (let later = week + 1; later < this.weeks.length; later++)
        this.weeks[later] = { ...this.weeks[later]!, ...change, at };
    // Regular players read of each new meet that they are in, or only what has changed.
    const isNews = this.isPlayer && title.includes(' has ') && this.weeks[week]!.own == null;
    if (title === "You're in!" || isNews) change.plays = true;
    this.weeks[week] = { ...this.weeks[week]!, ...change, at, own: at };
  }
}

/** A class with two coaches: one can't always come, and the other comes and goes. */
async function startClass(server: TestServer, roll: (sides: number) => number) {
  const admin = server.newPerson('Admin');
  const add = (name: string, isPlayer = true) => new Person(name, server.newPerson(name), isPlayer);
  const [coach, second] = [add('Coach', false), add('Second coach', false)];
  const players = ['Ana', 'Bo', 'Cy'].map((name) => add(name));
  const people = [coach, second, ...players];
  const partOf = ({ client, isPlayer }: Person) => ({
    reference_id: client.id,
    status: isPlayer ? Approved : Spectator,
    is_coach: !isPlayer,
  });
  const club = await newClub(
    admin,
    people.map(({ client }) => client),
  );
  const id = randomUUID();
  await admin.post('/schedules', {
    id,
    context: 'group',
    context_id: club.id,
    name: 'Class',
    frequency_unit: 2,
    start_time: 18 * HOUR,
    publish_lead_time: (1 + roll(2)) * WEEK,
    duration: HOUR,
    num_players: 2 + roll(3),
    auto_approval: roll(2) === 0,
    notifications: false,
    participants: [{ reference_id: admin.id, is_host: true }, partOf(coach), partOf(players[0]!)],
  });
  const pick = <T>(list: readonly T[]): T => list[roll(list.length)]!;
  const openMeets = () => comingMeetsOf(schedules.get(id)!).filter(isAhead);
  /** By meet and person: whether the last change of all meets has put them in, unless they have answered themselves. */
  const plans = new Map<string, boolean | 'own answer'>();
  return { admin, coach, second, players, people, partOf, id, pick, roll, openMeets, plans };
}
type Scene = Awaited<ReturnType<typeof startClass>>;

const keyOf = (meet: Meet, { name }: Person) => `${meet.id} ${name}`;

/** For the open meets too, or only for later ones. */
async function save({ admin, id }: Scene, isForAll: boolean, change: object): Promise<string> {
  await admin.put(`/schedules/${id}`, { ...change, update_existing_meets: isForAll });
  return isForAll ? 'in all meets' : 'in later meets';
}

async function changeTime(scene: Scene): Promise<string> {
  const time = { frequency_unit: 2 + scene.roll(3), start_time: (17 + scene.roll(3)) * HOUR };
  return `${JSON.stringify(time)} ${await save(scene, scene.roll(3) > 0, time)}`;
}

async function changePeople(scene: Scene): Promise<string> {
  const { second, players, partOf, id, pick, roll, openMeets, plans } = scene;
  const person = pick([second, ...players]);
  const isForAll = roll(3) > 0;
  const isNew = !schedules.get(id)!.participants.some((each) => each.reference_id === person.client.id);
  for (const key of openMeets().map((meet) => keyOf(meet, person)))
    if (isForAll && plans.get(key) !== 'own answer') plans.set(key, isNew);
  const change = isNew
    ? { participants: [partOf(person)], removed_participants: [] }
    : { participants: [], removed_participants: [person.client.id] };
  return `${person.name} is ${isNew ? 'added' : 'taken off'} ${await save(scene, isForAll, change)}`;
}

async function answerOne({ coach, players, pick, plans }: Scene, { id }: Meet): Promise<string> {
  const person = pick([coach, ...players]);
  const status = entryOf(meets.get(id)!, person.client.id)?.status ?? Declined;
  if (person === coach && status === Declined) return 'nothing happens';
  await answer(person.client, id, status === Declined ? Approved : Declined);
  const meet = meets.get(id)!;
  plans.set(keyOf(meet, person), 'own answer');
  person.weeks[weekOf(meet.start_datetime)] = person.truthIn(meet);
  return `${person.name} ${status === Declined ? 'joins' : "can't come to"} ${id}`;
}

async function moveOne({ admin, roll }: Scene, { id, start_datetime }: Meet): Promise<string> {
  await admin.put(`/meets/${id}`, { start_datetime: start_datetime + (1 + roll(3)) * HOUR });
  return `a host moves ${id}`;
}

function waitDays({ roll }: Scene): string {
  const days = 1 + roll(4);
  for (let day = 0; day < days; day++) pass(DAY);
  return `${days} days pass`;
}

const EVENTS = [
  ...Array<typeof changeTime>(3).fill(changeTime),
  ...Array<typeof changePeople>(6).fill(changePeople),
  ...Array<typeof answerOne>(5).fill(answerOne),
  ...Array<typeof moveOne>(2).fill(moveOne),
  ...Array<typeof waitDays>(5).fill(waitDays),
];

function* faultsOf({ people, plans }: Scene, meet: Meet) {
  for (const person of people) {
    const [truth, known] = [person.truthIn(meet), person.weeks[weekOf(meet.start_datetime)]!];
    const comes = truth.plays || truth.coaches;
    const waits = entryOf(meet, person.client.id)?.status === Waitlist;
    const plan = plans.get(keyOf(meet, person));
    const about = `${person.name}, ${meet.id}:`;
    if (plan === true && !comes && !waits) yield `${about} has no spot`;
    if (plan === false && (comes || waits)) yield `${about} is still in`;
    if (known.plays !== truth.plays || known.coaches !== truth.coaches)
      yield `${about} ${comes ? "doesn't know what they do" : 'comes in vain'}`;
    else if (comes && known.at !== truth.at && known.own !== truth.at) yield `${about} comes at another time`;
  }
}

async function playOne(seed: number): Promise<string[]> {
  clock.set(FRIDAY);
  const server = await startServer();
  const scene = await startClass(server, dice(seed * 7919));
  const log: string[] = [];
  let faults: string[] = [];
  for (let step = 0; step < STEPS && !faults.length; step++) {
    const open = scene.openMeets();
    const event = open.length ? scene.pick(EVENTS) : waitDays;
    if (step) log.push(await event(scene, scene.pick(open)));
    pass(MINUTE);
    for (const person of scene.people)
      for (const { id, title, body } of notices
        .where({ user_id: person.client.id })
        .toSorted((a, b) => b.id.localeCompare(a.id))) {
        log.push(`  ${person.name}: ${title}: ${body}`);
        person.read(title, body);
        notices.remove(id);
      }
    faults = scene.openMeets().flatMap((meet) => [...faultsOf(scene, meet)]);
  }
  await server.close();
  clock.reset();
  return faults.length ? [`${seed}:`, ...faults, ...log] : [];
}

test('in a random weekly class, everybody knows when to come, and as what', async () => {
  for (let seed = FIRST; seed < FIRST + ROUNDS; seed++) expect(await playOne(seed)).toEqual([]);
}, 600_000);
