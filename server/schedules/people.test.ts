/** Who is in charge of the coming meets when the people of a schedule or club change, and who is told. */
import { randomUUID } from 'node:crypto';
import {
  GroupType,
  MeetFeeType,
  MeetParticipantStatus,
  MeetPrivacy,
  MeetType,
  UserPermissions,
  UserRelationsType,
  type ClubRecord,
  type MeetParticipantRecord,
  type MeetRecord,
  type ScheduleRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { answer, newMeet } from '../meets/testing.ts';
import { newClub, startServer, type Client } from '../testing.ts';
import { FRIDAY, pass, told } from '../toldTable.ts';

const HOUR = 3600;
const DAY = 24 * HOUR;
const { Approved, Declined, Spectator } = MeetParticipantStatus;

let server: Awaited<ReturnType<typeof startServer>>;
let founder: Client;
let ana: Client;
let bo: Client;
let cy: Client;
let club: ClubRecord;
beforeEach(async () => {
  clock.set(FRIDAY);
  server = await startServer();
  [founder, ana, bo, cy] = ['Founder', 'Ana', 'Bo', 'Cy'].map((name) => server.newPerson(name)) as [
    Client,
    Client,
    Client,
    Client,
  ];
  club = await newClub(founder, [ana, bo, cy]);
});
afterEach(async () => {
  await server.close();
  clock.reset();
});

const part = ({ id }: Client, more: object = {}) => ({ reference_id: id, status: Spectator, ...more });
const BANK_DETAILS = 'Its players can see your payment methods.';
const HOST = { is_host: true, is_payment_collector: true };

const TUESDAYS = {
  context: 'group',
  name: 'Tuesdays',
  frequency_unit: 2,
  start_time: 18 * HOUR,
  publish_lead_time: 14 * DAY,
  duration: 2 * HOUR,
  num_players: 8,
  auto_approval: true,
  fee_type: MeetFeeType.PerPax,
  fee_amount: 50_000,
  notifications: false,
};

/** With the meets of the next two weeks. */
async function newSchedule(participants: object[], settings: object = {}): Promise<ScheduleRecord> {
  const schedule = { ...TUESDAYS, id: randomUUID(), context_id: club.id, participants, ...settings };
  const { status, body } = await founder.post('/schedules', schedule);
  expect([status, body.meet_ids]).toEqual([200, [expect.any(Number), expect.any(Number)]]);
  return body;
}
const load = async (id: number): Promise<MeetRecord> => (await founder.get(`/meets/${id}`)).body;

const ROLES = ['is_host', 'is_coach', 'is_payment_collector'] as const;
const nameOf = (userId: number | null) =>
  Object.entries({ founder, ana, bo, cy }).find(([, { id }]) => id === userId)?.[0];
/** Such as "ana: host". Whoever is out is left out. */
const rolesIn = ({ participants }: Pick<MeetRecord, 'participants'> | ScheduleRecord) =>
  (participants as MeetParticipantRecord[])
    .filter((entry) => entry.status !== Declined)
    .map((entry) => {
      const roles = ROLES.filter((role) => entry[role]).map((role) => role.slice(3));
      return `${nameOf(entry.reference_id)}: ${[...roles, entry.status === Approved && 'player'].filter(Boolean).join(', ')}`;
    });
const rolesInAll = ({ meet_ids }: ScheduleRecord) =>
  Promise.all(meet_ids.map(async (id) => rolesIn(await load(id))));

test.each([
  ['leaves the club', () => ana.del(`/groups/${club.id}/users/${ana.id}`)],
  ['is removed from it', () => founder.del(`/groups/${club.id}/users/${ana.id}`)],
  ['deletes their account', () => ana.del(`/users/${ana.id}`)],
])('the coming meets of whoever %s go to the next host, and their lessons to nobody', async (_, leave) => {
  const lessons = await newSchedule([part(ana, { ...HOST, is_coach: true, status: Approved })]);
  const shared = await newSchedule([part(ana, HOST), part(bo, { is_host: true, status: Approved })]);
  await founder.put(`/groups/${club.id}`, { create_meet_permission: 2 });
  const groups = [{ groupId: club.id }];
  const own = await newMeet(ana, { groups, name: 'Sunday', fee_type: MeetFeeType.PerPax, fee_amount: 5 });
  await answer(cy, own.id, Approved);
  const news = await told(leave, founder, bo);

  const inherited = ['founder: host, payment_collector'];
  expect(await rolesInAll(lessons)).toEqual([inherited, inherited]);
  expect(await rolesInAll(shared)).toEqual(Array(2).fill(['bo: host, payment_collector, player']));
  expect(rolesIn(await load(own.id))).toEqual(['cy: player', 'founder: host']);
  expect((await founder.put(`/meets/${own.id}/cancellation`)).status).toBe(204);
  const tuesdays = 'Tue, 9 Mar, 6:00 PM and every week after';
  const yours = "Its last host has left, so it's yours now.";
  expect(news).toEqual([
    [
      `You're hosting Sunday: Sat, 6 Mar, 12:00 PM. ${yours} You also collect the fees. ${BANK_DETAILS}`,
      `You're hosting Tuesdays: ${tuesdays}. ${yours} You also collect the fees. ${BANK_DETAILS}`,
    ],
    [`You collect the fees for Tuesdays: ${tuesdays}. Ana can't make it. ${BANK_DETAILS}`],
  ]);
});

const save =
  ({ id }: ScheduleRecord, change: object, update_existing_meets = true) =>
  async () => {
    expect((await founder.put(`/schedules/${id}`, { ...change, update_existing_meets })).status).toBe(200);
  };
const entryIn = (meet: MeetRecord, { id }: Client) =>
  meet.participants.find(({ reference_id }) => reference_id === id)!;

test('coming meets take the new host and players of their schedule, except where a meet has others', async () => {
  const schedule = await newSchedule([
    part(ana, { ...HOST, status: Approved }),
    part(cy, { status: Approved }),
  ]);
  const [first, second] = schedule.meet_ids as [number, number];
  // In the second week somebody else fills in.
  const stand = await answer(founder, second, Approved);
  await ana.put(`/meets/${second}/participants/${stand.id}`, { is_host: true });
  const { id } = entryIn(await load(second), ana);
  await ana.put(`/meets/${second}/participants/${id}`, { is_host: false });

  const replace = save(schedule, { participants: [part(bo, { ...HOST, status: Approved })] });
  const at = 'Tue, 9 Mar, 6:00 PM';
  expect(await told(replace, ana, bo, cy)).toEqual([
    [`You're no longer hosting Tuesdays: ${at} and every week after. You no longer have a spot to play.`],
    [
      `You're hosting Tuesdays: It starts ${at} and every week after. You also collect the fees. ${BANK_DETAILS}`,
    ],
    // A player reads of each week that they are not to come.
    [
      'No spot this time: Tuesdays, Tue, 16 Mar, 6:00 PM. The host took you off the list.',
      `No spot this time: Tuesdays, ${at}. The host took you off the list.`,
    ],
  ]);
  expect(await rolesInAll(schedule)).toEqual([
    ['bo: host, payment_collector, player'],
    ['founder: host, player', 'bo: payment_collector, player'],
  ]);
  // Nobody was removed by a host, so they can come back.
  expect((await answer(ana, first, Approved)).status).toBe(Approved);
});

test('the host of a weekly meet hears once that a player has left the club', async () => {
  await newSchedule([part(ana, HOST), part(cy, { status: Approved })]);
  const leave = () => cy.del(`/groups/${club.id}/users/${cy.id}`);
  expect(await told(leave, ana)).toEqual([
    ["Cy can't make it: Tuesdays, Tue, 9 Mar, 6:00 PM and every week after"],
  ]);
});

test.each([
  ['would come this week', Approved, '9 Mar'],
  ["can't come this week either", Declined, '16 Mar'],
])('hosts hear that a coach who %s has left the club for good', async (_, status, day) => {
  const wish = { id: randomUUID(), context_id: club.id, publish_lead_time: 5 * DAY };
  const participants = [part(ana, HOST), part(bo, { is_coach: true })];
  const { body } = await founder.post('/schedules', { ...TUESDAYS, ...wish, participants });
  await answer(bo, body.meet_ids[0], status);
  const leave = () => bo.del(`/groups/${club.id}/users/${bo.id}`);
  expect(await told(leave, ana)).toEqual([
    [`Bo can't make it: Tuesdays, Tue, ${day}, 6:00 PM and every week after`],
  ]);
});

test.each([
  ['at once', null, '9 Mar'],
  ['after a stand-in', 'founder', '16 Mar'],
])(
  "whoever replaces a coach that can't come this week begins %s, and both are told",
  async (_, standIn, day) => {
    const wish = { id: randomUUID(), context_id: club.id, publish_lead_time: 5 * DAY };
    const participants = [part(ana, HOST), part(bo, { is_coach: true })];
    const { body } = await founder.post('/schedules', { ...TUESDAYS, ...wish, participants });
    const [id] = body.meet_ids;
    await answer(bo, id, Declined);
    if (standIn) {
      const stand = await answer(founder, id, Spectator);
      await ana.put(`/meets/${id}/participants/${stand.id}`, { is_coach: true });
    }
    const replace = async () => {
      await save(body, { participants: [part(ana, HOST), part(cy, { is_coach: true })] })();
      await week();
    };
    expect(await told(replace, bo, cy)).toEqual([
      ["You're no longer coaching Tuesdays: Tue, 16 Mar, 6:00 PM and every week after"],
      [`You're coaching Tuesdays: It starts Tue, ${day}, 6:00 PM and every week after.`],
    ]);
    expect(rolesIn(await load(id))).toContain(`${standIn ?? 'cy'}: coach`);
  },
);

test('whoever is removed from a club is told which of its meets they lose', async () => {
  await newSchedule([part(ana, HOST), part(cy, { status: Approved })]);
  const remove = (who: Client) => () => founder.del(`/groups/${club.id}/users/${who.id}`);
  const [at, removed] = [
    'Tue, 9 Mar, 6:00 PM',
    "You're no longer in Smash: An admin took you off the list of members.",
  ];
  const noSpot = (day: string) =>
    `No spot this time: Tuesdays, Tue, ${day}, 6:00 PM. The host took you off the list.`;
  expect(await told(remove(cy), cy)).toEqual([[noSpot('16 Mar'), noSpot('9 Mar'), removed]]);
  expect(await told(remove(ana), ana)).toEqual([
    [`You're no longer hosting Tuesdays: ${at} and every week after`, removed],
  ]);
});

test('whoever leaves a club, or is removed, gives up their spots in its meets', async () => {
  const plan = { groups: [{ groupId: club.id }], num_players: 4 };
  const party = await newMeet(founder, { ...plan, name: 'Party', privacy: MeetPrivacy.Private });
  const open = await newMeet(founder, { ...plan, name: 'Open play' });
  for (const { id } of [party, open]) for (const person of [ana, bo]) await answer(person, id, Approved);
  await answer(cy, party.id, Declined);
  const go = async () => {
    await bo.del(`/groups/${club.id}/users/${bo.id}`);
    for (const { id } of [ana, cy]) await founder.del(`/groups/${club.id}/users/${id}`);
  };
  const at = 'Sat, 6 Mar, 12:00 PM';
  const removed = "You're no longer in Smash: An admin took you off the list of members.";
  expect(await told(go, founder, ana, bo, cy)).toEqual([
    ['Ana', 'Bo'].flatMap((name) => [
      `${name} can't make it: Open play, ${at}`,
      `${name} can't make it: Party, ${at}`,
    ]),
    [
      `No spot this time: Open play, ${at}. The host took you off the list.`,
      `No spot this time: Party, ${at}. The host took you off the list.`,
      removed,
    ],
    [],
    [removed],
  ]);
  for (const { id } of [party, open]) expect(rolesIn(await load(id))).toEqual(['founder: host']);
});

test('whoever unfollows an external club keeps what they have added to their activities', async () => {
  const staff = server.newPerson('Staff', { permissions: [UserPermissions.ManageExternalClub] });
  const { id } = await newClub(staff, [ana], { type: GroupType.External });
  const listing = await newMeet(staff, { groups: [{ groupId: id }], type: MeetType.Listing });
  await answer(ana, listing.id, Spectator);
  await ana.del(`/groups/${id}/users/${ana.id}`);
  expect((await ana.get(`/meets/${listing.id}`)).body.participants).toContainEqual(
    expect.objectContaining({ reference_id: ana.id, status: Spectator }),
  );
});

test('a private class is closed to whoever is removed from its club, but not to whoever leaves it', async () => {
  const people = [part(founder, HOST), part(ana, { is_coach: true }), part(bo, { status: Approved })];
  const { meet_ids } = await newSchedule([...people, part(cy, { status: Approved })], {
    privacy: MeetPrivacy.Private,
  });
  for (const [person, by] of [
    [ana, founder],
    [bo, founder],
    [cy, cy],
  ] as const)
    await by.del(`/groups/${club.id}/users/${person.id}`);
  const opened = await Promise.all([ana, bo, cy].map((person) => person.get(`/meets/${meet_ids[0]}`)));
  expect(opened.map(({ status }) => status)).toEqual([403, 403, 200]);
});

test("players taken off by mistake can be put back, except where they can't come", async () => {
  const players = [bo, cy].map((person) => part(person, { status: Approved }));
  const schedule = await newSchedule([part(ana, { ...HOST, is_coach: true }), ...players]);
  const [first, second] = schedule.meet_ids as [number, number];
  const path = async (id: number, person: Client) =>
    `/meets/${id}/participants/${entryIn(await load(id), person).id}`;
  await answer(bo, first, Declined);
  await ana.put(await path(second, bo), { status: Declined });
  await save(schedule, { participants: [], removed_participants: [bo.id, cy.id] })();
  pass(HOUR);
  // Cy taps the notification.
  await cy.put(`${await path(first, cy)}/last_seen`);

  const putBack = save(schedule, { participants: players, removed_participants: [] });
  const [at, nextWeek] = ['Tuesdays, Tue, 9 Mar, 6:00 PM', 'Tuesdays, Tue, 16 Mar, 6:00 PM'];
  expect(await told(putBack, ana, bo, cy)).toEqual([
    [`Cy is playing: ${at} and every week after`],
    [],
    [`You're in!: You have a spot at ${nextWeek}.`, `You're in!: You have a spot at ${at}.`],
  ]);
  expect(await rolesInAll(schedule)).toEqual(
    Array(2).fill(['ana: host, coach, payment_collector', 'cy: player']),
  );
});

test('in singles, whoever moves up is announced for each week', async () => {
  const players = [ana, bo].map((person) => part(person, { status: Approved }));
  const { meet_ids } = await newSchedule([part(founder, HOST), ...players], { num_players: 2 });
  for (const id of meet_ids) await answer(cy, id, Approved);
  expect(await told(() => bo.del(`/groups/${club.id}/users/${bo.id}`), ana)).toEqual([
    [
      "Bo can't make it: Tuesdays, Tue, 9 Mar, 6:00 PM and every week after",
      'Cy is playing: Tuesdays, Tue, 16 Mar, 6:00 PM',
      'Cy is playing: Tuesdays, Tue, 9 Mar, 6:00 PM',
    ],
  ]);
});

test('of two collectors whom two admins choose at the same time, the later one collects', async () => {
  const schedule = await newSchedule([part(ana, HOST), part(bo), part(cy)]);
  for (const collector of [bo, cy]) {
    const changed = [part(ana, { is_host: true }), part(collector, { is_payment_collector: true })];
    await save(schedule, { participants: changed, removed_participants: [] })();
  }
  const week = ['ana: host', 'cy: payment_collector'];
  const withRole = (people: string[]) => people.filter((each) => !each.endsWith(': ')).toSorted();
  expect((await rolesInAll(schedule)).map(withRole)).toEqual([week, week]);
});

test('the first host goes on collecting the fees when a regular player becomes host', async () => {
  const schedule = await newSchedule([part(ana, { is_host: true }), part(bo, { status: Approved })]);
  const replace = { participants: [part(cy, { is_host: true })], removed_participants: [ana.id] };
  await save(schedule, replace)();
  const help = { participants: [part(bo, { is_host: true })], removed_participants: [] };
  const news = await told(save(schedule, help), bo, cy);
  expect(news).toEqual([[expect.not.stringContaining('fees')], []]);
  await week();
  const { body } = await founder.get(`/schedules/${schedule.id}/meets`);
  const hosts = (meet: MeetRecord) => rolesIn(meet).filter((each) => each.includes('host'));
  const all = await Promise.all(body.map(({ id }: MeetRecord) => load(id)));
  expect(all.map(hosts)).toEqual(Array(3).fill(['cy: host', 'bo: host']));
});

test('who hosts every week is told when that changes, and of fees only where there are any', async () => {
  const free = { fee_type: MeetFeeType.Free, publish_lead_time: 8 * DAY };
  const create = async () => {
    const { body } = await founder.post('/schedules', {
      ...TUESDAYS,
      ...free,
      id,
      context_id: club.id,
      participants: [part(ana, HOST)],
    });
    schedule = body;
  };
  const id = randomUUID();
  let schedule!: ScheduleRecord;
  const week = async () => pass(7 * DAY);
  const hosting = (day: string) => [
    `You're hosting Tuesdays: It starts Tue, ${day}, 6:00 PM and every week after.`,
  ];
  expect(await told(create, ana)).toEqual([hosting('9 Mar')]);
  expect(await told(week, ana)).toEqual([[]]);
  // For new meets only.
  await save(schedule, { participants: [part(bo, HOST)] }, false)();
  expect(await told(week, ana, bo)).toEqual([
    ["You're no longer hosting Tuesdays: Tue, 23 Mar, 6:00 PM and every week after"],
    hosting('23 Mar'),
  ]);
  expect(await told(week, ana, bo)).toEqual([[], []]);
});

test('what was changed for later meets only, or in a meet itself, stays so in an update', async () => {
  const schedule = await newSchedule([part(ana, HOST)]);
  const [first, second] = schedule.meet_ids as [number, number];
  const location = { name: 'School gym', latitude: 10.8, longitude: 106.7 };
  await ana.put(`/meets/${second}`, { location });
  const before = [await load(first), await load(second)];
  await save(schedule, { frequency_unit: 4, fee_type: 2, fee_amount: 50_000 }, false)();
  await save(schedule, { notes: 'Bring water.' })();
  for (const { id, start_datetime, fee_type, location: place } of before)
    expect(await load(id)).toMatchObject({
      start_datetime,
      fee_type,
      location: place,
      notes: 'Bring water.',
    });
});

test('a new time is announced once, also if an earlier one was for later meets only', async () => {
  const schedule = await newSchedule([part(founder, HOST), part(ana, { is_coach: true })]);
  await save(schedule, { frequency_unit: 4 }, false)();
  await save(schedule, { notes: 'Bring water.' })();
  expect(await told(save(schedule, { frequency_unit: 3 }), ana)).toEqual([
    ['Tuesdays has a new time: New time: Wed, 10 Mar, 6:00 PM and every week after.'],
  ]);
});

test('a coach who hands over only the later weeks keeps the open ones when others update those', async () => {
  const schedule = await newSchedule([part(ana, { ...HOST, is_coach: true })]);
  const handOver = { participants: [part(bo, { ...HOST, is_coach: true })], removed_participants: [ana.id] };
  const path = `/schedules/${schedule.id}`;
  await ana.put(path, { ...handOver, update_existing_meets: false });
  const update = async () => {
    const change = { notes: 'Bring water.', participants: [part(cy, { status: Approved })] };
    await bo.put(path, { ...change, removed_participants: [], update_existing_meets: true });
  };
  const spot = (day: string) => `You're in!: You have a spot at Tuesdays, Tue, ${day}, 6:00 PM.`;
  expect(await told(update, ana, bo, cy)).toEqual([
    ['Cy is playing: Tuesdays, Tue, 9 Mar, 6:00 PM and every week after'],
    [],
    [spot('16 Mar'), spot('9 Mar')],
  ]);
  expect(await rolesInAll(schedule)).toEqual(
    Array(2).fill(['ana: host, coach, payment_collector', 'cy: player']),
  );
  const from = 'Tue, 23 Mar, 6:00 PM and every week after';
  expect(await told(week, ana, bo)).toEqual([
    [`No spot from now on: Tuesdays, ${from}. You're no longer on the list.`],
    [expect.stringContaining(`You're hosting Tuesdays: It starts ${from}`)],
  ]);
});

test('a new coach reads of a moved meet by itself, and of every week with the next', async () => {
  const coach = { is_coach: true };
  const schedule = await newSchedule([part(founder, HOST), part(ana, coach)]);
  const [first, second] = schedule.meet_ids as [number, number];
  await founder.put(`/meets/${second}/cancellation`);
  const { start_datetime } = await load(first);
  await told(() => founder.put(`/meets/${first}`, { start_datetime: start_datetime - DAY }));
  const replace = save(schedule, { participants: [part(bo, coach)], removed_participants: [ana.id] });
  expect(await told(replace, ana, bo)).toEqual([
    ["You're no longer coaching Tuesdays: Mon, 8 Mar, 6:00 PM"],
    ["You're coaching Tuesdays: It starts Mon, 8 Mar, 6:00 PM."],
  ]);
  const from = 'Tue, 23 Mar, 6:00 PM and every week after';
  expect(await told(week, ana, bo)).toEqual([
    [`You're no longer coaching Tuesdays: ${from}`],
    [`You're coaching Tuesdays: It starts ${from}.`],
  ]);
});

test('a coach reads who plays every week instead of their only player, also if the next meet was moved', async () => {
  const people = [part(founder, HOST), part(ana, { is_coach: true }), part(bo, { status: Approved })];
  const schedule = await newSchedule(people);
  const [first, second] = schedule.meet_ids as [number, number];
  await founder.put(`/meets/${second}/cancellation`);
  const { start_datetime } = await load(first);
  await told(() => founder.put(`/meets/${first}`, { start_datetime: start_datetime + HOUR }));
  const replace = save(schedule, {
    participants: [part(cy, { status: Approved })],
    removed_participants: [bo.id],
  });
  const from = 'Tue, 9 Mar, 7:00 PM and at the usual time every week after';
  expect(await told(replace, ana)).toEqual([
    [`Bo can't make it: Tuesdays, ${from}`, `Cy is playing: Tuesdays, ${from}`],
  ]);
});

test('a new coach reads once of a weekly meet that is elsewhere each time', async () => {
  const coach = { is_coach: true };
  const schedule = await newSchedule([part(founder, HOST), part(ana, coach)]);
  for (const id of schedule.meet_ids) await founder.put(`/meets/${id}`, { location: { name: `Hall ${id}` } });
  const replace = save(schedule, { participants: [part(bo, coach)], removed_participants: [ana.id] });
  const from = 'Tue, 9 Mar, 6:00 PM and every week after';
  expect([await told(replace, ana, bo), await told(week, ana, bo)]).toEqual([
    [[`You're no longer coaching Tuesdays: ${from}`], [`You're coaching Tuesdays: It starts ${from}.`]],
    [[], []],
  ]);
});

test('a coach is replaced in the open meets too, although another one joins only in later weeks', async () => {
  const coach = { is_coach: true };
  const schedule = await newSchedule([part(founder, HOST), part(ana, coach)]);
  await save(schedule, { participants: [part(bo, coach)], removed_participants: [] }, false)();
  const replace = (old: Client, next: Client) =>
    save(schedule, { participants: [part(next, coach)], removed_participants: [old.id] });
  const from = 'Tue, 9 Mar, 6:00 PM and every week after';
  expect(await told(replace(ana, cy), ana, bo, cy)).toEqual([
    [`You're no longer coaching Tuesdays: ${from}`],
    [],
    [`You're coaching Tuesdays: It starts ${from}.`],
  ]);
  // The first meet is over then, and one that the other coach joins is open.
  await week();
  await replace(cy, ana)();
  const { body } = await founder.get(`/schedules/${schedule.id}/meets`);
  const coaches = (meet: MeetRecord) => rolesIn(meet).filter((each) => each.includes('coach'));
  const all: MeetRecord[] = await Promise.all(body.map(({ id }: MeetRecord) => load(id)));
  expect(all.map(coaches)).toEqual([['cy: coach'], ['ana: coach'], ['bo: coach', 'ana: coach']]);
});

test('a change of the coming weeks is announced once', async () => {
  const schedule = await newSchedule([part(founder, HOST)]);
  for (const id of schedule.meet_ids) await answer(ana, id, Approved);
  await answer(bo, schedule.meet_ids[1]!, Approved);
  const [moved] = await told(save(schedule, { start_time: 17 * HOUR }), ana);
  expect(moved).toEqual(['Tuesdays has a new time: New time: Tue, 9 Mar, 5:00 PM and every week after.']);
  await told(save(schedule, { start_time: 18 * HOUR }));
  const news = (day: string) => [
    `Tuesdays has a new fee: Tue, ${day}, 6:00 PM and every week after. New fee: 70.000 ₫ per player.`,
  ];
  expect(await told(save(schedule, { fee_amount: 70_000 }), ana, bo)).toEqual([
    news('9 Mar'),
    news('16 Mar'),
  ]);

  // The first is canceled before anybody is told.
  const holiday = async () => {
    await save(schedule, { start_time: 19 * HOUR })();
    await founder.put(`/meets/${schedule.meet_ids[0]}/cancellation`);
  };
  const later = 'Tuesdays has a new time: New time: Tue, 16 Mar, 7:00 PM and every week after.';
  expect(await told(holiday, ana, bo)).toEqual([
    [later, 'Tuesdays was canceled: Canceled: it was planned for Tue, 9 Mar, 7:00 PM.'],
    [later],
  ]);
});

test.each([
  ['is for later weeks only', false],
  ['came with the open meets, which a host had moved', true],
])(
  'players who have a spot every week read of a new fee with the next meet if it %s',
  async (_, isForAll) => {
    const schedule = await newSchedule([part(founder, HOST), part(ana, { status: Approved })]);
    if (isForAll)
      for (const id of schedule.meet_ids)
        await founder.put(`/meets/${id}`, { start_datetime: (await load(id)).start_datetime + HOUR });
    await told(save(schedule, { fee_amount: 70_000 }, isForAll));
    expect([await told(week, ana), await told(week, ana)]).toEqual([
      [['Tuesdays has a new fee: Tue, 23 Mar, 6:00 PM and every week after. New fee: 70.000 ₫ per player.']],
      [["You're in!: You have a spot at Tuesdays, Tue, 30 Mar, 6:00 PM."]],
    ]);
  },
);

test('a meet that is too near to be moved is not announced as the time of every week', async () => {
  const schedule = await newSchedule([part(founder, HOST)]);
  const [first, second] = schedule.meet_ids as [number, number];
  await Promise.all([
    answer(ana, first, Approved),
    answer(ana, second, Approved),
    answer(bo, first, Approved),
  ]);
  clock.set(((await load(first)).start_datetime - HOUR / 2) * 1000);
  const thisWeek = 'Tuesdays has moved: Tue, 9 Mar, 6:00 PM. New location: Park.';
  const nextWeek =
    'Tuesdays has changed: New time: Tue, 16 Mar, 5:00 PM and every week after. New location: Park.';
  expect(await told(save(schedule, { start_time: 17 * HOUR, location: { name: 'Park' } }), ana, bo)).toEqual([
    [nextWeek, thisWeek],
    [thisWeek],
  ]);
});

test('whoever knows another day of a single meet reads that it moves with the others', async () => {
  const schedule = await newSchedule([part(founder, HOST)]);
  const [first, second] = schedule.meet_ids as [number, number];
  for (const id of [first, second]) await answer(ana, id, Approved);
  const { start_datetime } = await load(second);
  await told(() => founder.put(`/meets/${second}`, { start_datetime: start_datetime + 2 * DAY }));
  expect(await told(save(schedule, { start_time: 17 * HOUR }), ana)).toEqual([
    [
      'Tuesdays has a new time: New time: Tue, 16 Mar, 5:00 PM instead of Thu, 18 Mar.',
      'Tuesdays has a new time: New time: Tue, 9 Mar, 5:00 PM and every week after.',
    ],
  ]);
});

test('a new place that was announced for a single meet only is announced again with the next', async () => {
  const wish = { id: randomUUID(), context_id: club.id, publish_lead_time: 5 * DAY };
  const participants = [part(ana, HOST), part(bo, { is_coach: true })];
  const { body } = await founder.post('/schedules', { ...TUESDAYS, ...wish, participants });
  const { id, start_datetime } = await load(body.meet_ids[0]);
  await told(() => ana.put(`/meets/${id}`, { start_datetime: start_datetime + HOUR }));
  expect([await told(save(body, { location: { name: 'Park' } }), bo), await told(week, bo)]).toEqual([
    [['Tuesdays has moved: Tue, 9 Mar, 7:00 PM. New location: Park.']],
    [['Tuesdays has moved: Tue, 16 Mar, 6:00 PM and every week after. New location: Park.']],
  ]);
});

test('an update takes no spot from a player who has blocked the host, nor from a host who stays', async () => {
  const both = [part(ana, { is_host: true, status: Approved }), part(bo, { is_host: true })];
  const schedule = await newSchedule([...both, part(cy, { status: Approved })]);
  await cy.post(`/users/${cy.id}/relations`, { type: UserRelationsType.Block, target_user_id: ana.id });
  const [first] = schedule.meet_ids as [number];
  await answer(bo, first, Declined);
  await save(schedule, { participants: [part(bo, { is_host: true }), part(cy, { status: Approved })] })();
  expect(await rolesInAll(schedule)).toEqual([
    ['ana: host, player', 'cy: player'],
    ['bo: host', 'cy: player'],
  ]);
});

test('whoever an update gives a role or takes a spot is told, even if nothing changes for them in the first week', async () => {
  const schedule = await newSchedule([part(ana, HOST), part(cy, { status: Approved })]);
  const [first] = schedule.meet_ids as [number, number];
  // Next week Bo hosts already, and Cy can't go.
  await answer(bo, first, Spectator);
  const { participants } = await load(first);
  const entryOf = ({ id }: Client) => participants.find(({ reference_id }) => reference_id === id)!.id;
  await ana.put(`/meets/${first}/participants/${entryOf(bo)}`, HOST);
  await ana.put(`/meets/${first}/participants/${entryOf(ana)}`, { is_host: false });
  await answer(cy, first, Declined);

  const at = 'Tue, 16 Mar, 6:00 PM';
  expect(await told(save(schedule, { participants: [part(bo, HOST)] }), ana, bo, cy)).toEqual([
    [`You're no longer hosting Tuesdays: ${at} and every week after`],
    [
      `You're hosting Tuesdays: It starts ${at} and every week after. You also collect the fees. ${BANK_DETAILS}`,
    ],
    [`No spot this time: Tuesdays, ${at}. The host took you off the list.`],
  ]);
});

test('whoever leaves a schedule keeps their spots in its coming meets when it changes', async () => {
  const schedule = await newSchedule([part(ana, HOST), part(cy, { status: Approved })]);
  expect((await cy.del(`/schedules/${schedule.id}/participants/1/${cy.id}`)).status).toBe(204);
  await save(schedule, { notes: 'Bring water.' })();
  expect(await rolesInAll(schedule)).toEqual(Array(2).fill(['ana: host, payment_collector', 'cy: player']));
});

test('a coach who is blocked hears once that their lessons go on without them', async () => {
  await newSchedule([part(ana, HOST), part(cy, { is_coach: true })]);
  await cy.post(`/users/${cy.id}/relations`, { type: UserRelationsType.Block, target_user_id: ana.id });
  const week = async () => pass(7 * DAY);
  expect([await told(week, cy), await told(week, cy), await told(week, cy)]).toEqual([
    [["You're no longer coaching Tuesdays: Tue, 23 Mar, 6:00 PM and every week after"]],
    [[]],
    [[]],
  ]);
});

/** Day by day, because a late server skips the meets that it has missed. */
async function week(): Promise<void> {
  for (let day = 0; day < 7; day++) pass(DAY);
}

test('a new host hears of it once, also if a later week is canceled or none is open yet', async () => {
  const schedule = await newSchedule([part(ana, HOST)]);
  expect((await ana.put(`/meets/${schedule.meet_ids[1]}/cancellation`)).status).toBe(204);
  await save(schedule, { participants: [part(bo, HOST)] })();
  expect(await told(week, ana, bo)).toEqual([[], []]);

  await save(schedule, { publish_lead_time: DAY }, false)();
  pass(20 * DAY);
  await save(schedule, { notes: 'Bring water.' })();
  expect(await told(week, bo)).toEqual([[]]);
});

test('who inherits a schedule between two of its meets is told with the next', async () => {
  const schedule = await newSchedule([part(ana, HOST)]);
  await save(schedule, { publish_lead_time: DAY }, false)();
  pass(14 * DAY);
  const leave = () => ana.del(`/groups/${club.id}/users/${ana.id}`);
  expect([
    await told(leave, founder, ana),
    await told(week, founder, ana),
    await told(week, founder),
  ]).toEqual([
    [[], []],
    [
      [
        `You're hosting Tuesdays: It starts Tue, 23 Mar, 6:00 PM and every week after. You also collect the fees. ${BANK_DETAILS}`,
      ],
      [],
    ],
    [[]],
  ]);
});

test('each of the hosts who collect the fees of somebody who has left is told', async () => {
  const schedule = await newSchedule([part(ana, HOST)]);
  for (const [week, host] of [bo, cy].entries()) {
    const id = schedule.meet_ids[week]!;
    const entry = await answer(host, id, Spectator);
    await ana.put(`/meets/${id}/participants/${entry.id}`, { is_host: true });
  }
  const leave = () => ana.del(`/groups/${club.id}/users/${ana.id}`);
  const collect = (day: string) => [
    `You collect the fees for Tuesdays: Tue, ${day}, 6:00 PM and every week after. Ana can't make it. ${BANK_DETAILS}`,
  ];
  expect(await told(leave, bo, cy)).toEqual([collect('9 Mar'), collect('16 Mar')]);
});

test('nobody whose account is closed is added to a schedule and its coming meets', async () => {
  const schedule = await newSchedule([part(ana, HOST)]);
  await bo.del(`/users/${bo.id}`);
  await save(schedule, { participants: [part(ana, HOST), part(bo, { status: Approved })] })();
  expect(await rolesInAll(schedule)).toEqual(Array(2).fill(['ana: host, payment_collector']));
});
