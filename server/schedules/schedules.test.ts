/*
 * Exercises schedules through requests to a running server, while a controlled clock decides which
 * meets get published. Each test starts at the same Friday noon, and goTo moves on from there,
 * running the jobs that publish. The server, its two people and one club are shared, and stored
 * data stays from test to test, so assertions look at the meets of a single schedule. Tests that
 * move a club to another town or sport make their own. With a lead time of seven days or more, the
 * first meet exists as soon as the schedule is created, without goTo.
 */
import { randomUUID } from 'node:crypto';
import {
  GroupUserStatus,
  MeetFeeType,
  MeetParticipantTag,
  ScheduleStatus,
  sportsById,
  UserRelationsType,
  type MeetRecord,
  type ScheduleRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { users } from '../core/data/users.ts';
import { jobs } from '../core/jobs.ts';
import { clubs, setStatus } from '../groups/index.ts';
import { network } from '../../test/network.ts';
import { startServer, type Client } from '../testing.ts';
import { schedules } from './stored.ts';

const HOUR = 3600;
const DAY = 24 * HOUR;
const BADMINTON = 1;
const GOLF = [...sportsById.values()].find(({ key }) => key === 'golf')!.id;
/** Friday noon in Ho Chi Minh City. */
const FRIDAY = Date.parse('2027-03-05T12:00+07:00') / 1000;
/** The first Tuesday evening after it, and two days before. */
const [PUBLISHED, FIRST] = [1804419000, 1804591800];

let server: Awaited<ReturnType<typeof startServer>>;
let admin: Client;
let member: Client;
let clubId: number;

beforeAll(async () => {
  clock.set(FRIDAY * 1000);
  server = await startServer();
  [admin, member] = [server.newPerson('Hanh'), server.newPerson('Linh')];
  const club = { name: 'Tuesdays', type: 1, community_id: 1, sport_id: 2, visibility: 2 };
  clubId = (await admin.post('/groups', club)).body.id;
  setStatus(clubs.get(clubId)!, member.id, GroupUserStatus.Member, null);
});
// Only the clock goes back; schedules from earlier tests remain, and goTo may publish for them as
// well.
beforeEach(() => clock.set(FRIDAY * 1000));
afterAll(async () => {
  clock.reset();
  await server.close();
});

/** Advances the clock, running all jobs that fall due. */
function goTo(time: number): void {
  // Times here are in seconds, as the job runner takes them, while the clock is set in
  // milliseconds. A long jump is one single run, which is how a test imitates downtime.
  jobs.runDue(time);
  clock.set(time * 1000);
}

/**
 * Creates a Tuesday 18:30 schedule in the shared club. Fields in `more` come last in the request
 * and replace a default as a whole: passing participants drops the admin as host unless they are
 * listed again.
 */
async function newSchedule(more: object = {}, by = admin): Promise<ScheduleRecord> {
  const { status, body } = await by.post('/schedules', {
    id: randomUUID(),
    context: 'group',
    context_id: clubId,
    context_data: '',
    frequency_unit: 2,
    start_time: 18.5 * HOUR,
    publish_lead_time: 2 * DAY,
    duration: 2 * HOUR,
    num_players: 8,
    privacy: 2,
    auto_approval: true,
    notifications: false,
    participants: [{ reference_type: 1, reference_id: admin.id, status: 1, is_host: true, tags: '' }],
    ...more,
  });
  expect(status).toBe(200);
  return body;
}
/**
 * Reads as the ordinary member, so a meet appears only if this person may see it. In clubs that
 * they haven't joined, tests read as the admin instead.
 */
const meetsOf = async ({ id }: ScheduleRecord, query = ''): Promise<MeetRecord[]> =>
  (await member.get(`/schedules/${id}/meets?${query}`)).body;
const startsOf = async (schedule: ScheduleRecord) =>
  (await meetsOf(schedule)).map(({ start_datetime }) => start_datetime);

test("each week gets a meet, published two days ahead, with the schedule's participants and settings", async () => {
  const tags = [MeetParticipantTag.FeeWaived];
  const participants = [{ reference_id: admin.id, status: 1, is_host: true, tags: tags.join() }];
  const schedule = await newSchedule({ participants });
  expect([schedule.name, schedule.meet_ids]).toEqual(['Tennis doubles with Hanh', []]);
  goTo(PUBLISHED - 1);
  expect(await startsOf(schedule)).toEqual([]);
  goTo(PUBLISHED);
  const [meet] = await meetsOf(schedule);
  expect(meet).toMatchObject({
    start_datetime: FIRST,
    schedule_id: schedule.id,
    num_players: 8,
    groups: [{ groupId: clubId, groupTagIds: [] }],
    participants: [{ reference_id: admin.id, status: 1, is_host: true, tags }],
    participants_status_count: { joined: 1 },
  });
  // After more than two weeks of downtime, past occurrences are skipped and none is created twice.
  goTo(FIRST + 15 * DAY);
  expect(await startsOf(schedule)).toEqual([FIRST]);
  // The Tuesdays at 7 and 14 days have passed. The one at 21 days falls due at 19, so it is out by
  // day 20 but wasn't on day 15.
  goTo(FIRST + 20 * DAY);
  expect(await startsOf(schedule)).toEqual([FIRST, FIRST + 21 * DAY]);
});

test('a paused schedule publishes nothing until it is resumed', async () => {
  const schedule = await newSchedule();
  const setSchedule = (status: ScheduleStatus) => admin.put(`/schedules/${schedule.id}/status`, { status });
  await setSchedule(ScheduleStatus.Suspended);
  goTo(PUBLISHED);
  expect(await startsOf(schedule)).toEqual([]);
  await setSchedule(ScheduleStatus.Active);
  // There is no goTo in between: resuming publishes at once what fell due during the pause.
  expect(await startsOf(schedule)).toEqual([FIRST]);
});

// The first start is Sunday 7 March 19:00 in Los Angeles, or 8 March 03:00 UTC. Its week has to be
// taken in the town's zone, where it is still W09, while in UTC W10 has begun. From 14 March,
// daylight time moves the same evening to 02:00 UTC.
test('a Sunday evening, which is Monday in UTC, gets one meet a week', async () => {
  const club = { name: 'Sundays', type: 1, community_id: 4, sport_id: 2, visibility: 2 };
  const { id: context_id } = (await admin.post('/groups', club)).body;
  setStatus(clubs.get(context_id)!, member.id, GroupUserStatus.Member, null);
  const schedule = await newSchedule({ context_id, frequency_unit: 7, start_time: 19 * HOUR });
  for (let day = 1; day <= 18; day++) goTo(FRIDAY + day * DAY);
  expect((await startsOf(schedule)).map((start) => new Date(start * 1000).toISOString())).toEqual([
    '2027-03-08T03:00:00.000Z',
    '2027-03-15T02:00:00.000Z',
    '2027-03-22T02:00:00.000Z',
  ]);
});

test('a clock that was ahead for a moment stops schedules only until the next start', async () => {
  const schedule = await newSchedule();
  // The jump leaves the schedule waiting for a date in 2028, which setting the clock back doesn't
  // undo. Starting the jobs again plans from the present.
  goTo(FRIDAY + 400 * DAY);
  clock.set(FRIDAY * 1000);
  jobs.start();
  goTo(PUBLISHED);
  expect(await startsOf(schedule)).toContain(FIRST);
});

test('a schedule follows its club into another sport', async () => {
  const club = { name: 'Rackets', type: 1, community_id: 1, sport_id: 2, visibility: 2 };
  const { id: context_id } = (await admin.post('/groups', club)).body;
  // Neither sport nor name is given, so a meet gets both from the club as it is when the meet is
  // published.
  const schedule = await newSchedule({ context_id });
  const path = `/groups/${context_id}`;
  expect((await admin.put(path, { sport_id: BADMINTON })).status).toBe(200);
  goTo(PUBLISHED);
  const meetsNow = async () => (await admin.get(`/schedules/${schedule.id}/meets`)).body;
  expect(await meetsNow()).toMatchObject([{ sport_id: BADMINTON, name: 'Badminton doubles with Hanh' }]);
  expect((await admin.put(path, { sport_id: GOLF })).status).toBe(200);
  goTo(PUBLISHED + 7 * DAY);
  // With no slots on the schedule, its start time becomes the single slot of a golf meet.
  expect((await meetsNow())[1]).toMatchObject({ sport_id: GOLF, slots: [18.5 * HOUR] });
});

test("the default name is in its author's language, also after the club has changed its sport", async () => {
  users.patch(admin.id, { locale: 'vi', name: 'Phạm Hạnh' });
  const club = { name: 'Cầu', type: 1, community_id: 1, sport_id: BADMINTON, visibility: 2 };
  const { id: context_id } = (await admin.post('/groups', club)).body;
  const { id, name } = await newSchedule({ context_id });
  expect(name).toBe('Cầu lông đánh đôi với Phạm Hạnh');
  await admin.put(`/groups/${context_id}`, { sport_id: GOLF });
  goTo(PUBLISHED);
  expect((await admin.get(`/schedules/${id}/meets`)).body).toMatchObject([
    { name: 'Golf ra sân với Phạm Hạnh' },
  ]);
  users.patch(admin.id, { locale: 'en', name: 'Hanh' });
});

// An amount belongs to the currency it was entered in. Moving the club, renaming the schedule and
// renaming a meet leave both alone, while entering a new amount takes the currency of the new
// town.
test('a fee keeps its currency when its club moves to another country', async () => {
  const club = { name: 'Movers', type: 1, community_id: 1, sport_id: 2, visibility: 2 };
  const { id: context_id } = (await admin.post('/groups', club)).body;
  const schedule = await newSchedule({ context_id, fee_type: MeetFeeType.PerPax, fee_amount: 600_000 });
  const path = `/schedules/${schedule.id}`;
  const meets = async () => (await admin.get(`${path}/meets`)).body;
  expect((await admin.put(`/groups/${context_id}`, { community_id: 4 })).status).toBe(200);
  expect((await admin.put(path, { name: 'Moved' })).body.schedule).toMatchObject({ fee_currency: 'VND' });
  // A day later than PUBLISHED, because 18:30 in Los Angeles comes 15 hours after 18:30 in Ho Chi
  // Minh City, and so does the moment to publish.
  goTo(PUBLISHED + DAY);
  const [meet] = await meets();
  expect(meet).toMatchObject({ community_id: 4, fee_amount: 600_000, fee_currency: 'VND' });
  const renamed = await admin.put(`/meets/${meet.id}`, { name: 'First in town' });
  expect(renamed.body).toMatchObject({ fee_amount: 600_000, fee_currency: 'VND' });

  await admin.put(path, { fee_amount: 20, update_existing_meets: true });
  expect(await meets()).toMatchObject([{ fee_amount: 20, fee_currency: 'USD' }]);
});

test('a schedule that fails stops neither the others nor the start, and is logged once', async () => {
  const [broken, sound] = [await newSchedule(), await newSchedule()];
  const log = jest.spyOn(console, 'error').mockImplementation();
  // The store is patched directly, since a request would drop a participant who isn't in the club.
  schedules.patch(broken.id, { participants: [{ ...broken.participants[0]!, reference_id: 0 }] });
  jobs.start();
  // Three runs a minute apart, with a restart on either side, give the broken schedule several
  // chances to fail; the log must still hold one entry.
  for (let minute = 0; minute < 3; minute++) goTo(PUBLISHED + minute * 60);
  jobs.start();
  expect([await startsOf(broken), await startsOf(sound)]).toEqual([[], [FIRST]]);
  expect(log).toHaveBeenCalledTimes(1);
  log.mockRestore();
  // Stored data outlives the test, so the broken schedule would otherwise be there for the jobs of
  // later ones.
  schedules.remove(broken.id);
});

test('a deleted meet is not recreated, unless an admin publishes it manually', async () => {
  const schedule = await newSchedule({ publish_lead_time: 7 * DAY });
  const [meet] = (await meetsOf(schedule)) as [MeetRecord];
  await admin.del(`/meets/${meet.id}`);
  await admin.put(`/schedules/${schedule.id}/status`, { status: 2 });
  const now = { start_datetime: FIRST };
  expect((await admin.post(`/schedules/${schedule.id}/meets`, now)).status).toBe(400);
  await admin.put(`/schedules/${schedule.id}/status`, { status: 1 });
  // Going back to status 1 would publish a start that is due, but the week of the deleted meet
  // still counts as taken.
  expect(await startsOf(schedule)).toEqual([]);
  expect((await member.post(`/schedules/${schedule.id}/meets`, now)).status).toBe(403);
  // The requests run one after the other. The second finds the week filled and returns the meet of
  // the first, so repeating it makes no duplicate.
  const [made, again] = [
    await admin.post(`/schedules/${schedule.id}/meets`, now),
    await admin.post(`/schedules/${schedule.id}/meets`, now),
  ];
  expect([made.body.meet.start_datetime, again.body.meet.id]).toEqual([FIRST, made.body.meet.id]);
});

test('changing a schedule moves its meets within their weeks, and reports those that would be past', async () => {
  const schedule = await newSchedule({ publish_lead_time: 14 * DAY, frequency_unit: 6 });
  expect(await startsOf(schedule)).toHaveLength(2);
  const change = {
    ...schedule,
    frequency_unit: 4,
    start_time: 9 * HOUR,
    num_players: 12,
    update_existing_meets: true,
  };
  // The meets are on Saturdays 6 and 13 March. Thursday 09:00 in the first one's week was 4 March,
  // already past, so that meet keeps its start and is reported, yet still takes the new player
  // count. The second moves to 11 March. Thursday 18 March now falls within the lead time too,
  // which adds a third meet.
  const { body } = await admin.put(`/schedules/${schedule.id}`, change);
  const [first, second] = (await meetsOf(schedule)) as [MeetRecord, MeetRecord];
  expect(body.errors).toEqual([{ code: 'meet_becomes_past', data: { meet_id: first.id } }]);
  expect([first.num_players, first.start_datetime]).toEqual([12, FRIDAY + DAY + 6.5 * HOUR]);
  expect(new Date(second.start_datetime * 1000).toISOString()).toBe('2027-03-11T02:00:00.000Z');
  // The moved meets still occupy their weeks.
  expect(body.schedule.meet_ids).toHaveLength(3);
  expect((await member.put(`/schedules/${schedule.id}`, change)).status).toBe(403);
});

test('changing a schedule keeps what a host has changed in a single meet', async () => {
  const schedule = await newSchedule({ publish_lead_time: 7 * DAY });
  const [{ id }] = (await meetsOf(schedule)) as [MeetRecord];
  const own = { start_datetime: FIRST + HOUR, notes: 'Use the back door.' };
  await admin.put(`/meets/${id}`, {
    ...own,
    location: { name: 'School gym', latitude: 10.8, longitude: 106.7 },
  });
  const save = (change: object) =>
    admin.put(`/schedules/${schedule.id}`, { ...change, update_existing_meets: true });

  await save({ num_players: 12 });
  const settings = { num_players: 12, location: { name: 'School gym' } };
  expect(await meetsOf(schedule)).toMatchObject([{ ...settings, ...own }]);
  // Now the schedule's own start and notes change, and these win over the host's: 19:30 becomes
  // 17:30, and null clears the notes. The place isn't part of the change and stays.
  await save({ start_time: 17.5 * HOUR, notes: null });
  expect(await meetsOf(schedule)).toMatchObject([{ ...settings, start_datetime: FIRST - HOUR, notes: null }]);
});

test('a meet takes a new place or level only together with the town or sport that it belongs to', async () => {
  const club = { name: 'Movers', type: 1, community_id: 1, sport_id: 2, visibility: 2 };
  const { id: context_id } = (await admin.post('/groups', club)).body;
  const schedule = await newSchedule({ context_id, publish_lead_time: 7 * DAY });
  const save = async (change: object): Promise<MeetRecord> => {
    await admin.put(`/schedules/${schedule.id}`, { ...change, update_existing_meets: true });
    return (await admin.get(`/schedules/${schedule.id}/meets`)).body[0];
  };
  const [LOS_ANGELES, HANOI] = [4, 2];
  const location = { name: 'Echo Hill', latitude: 34, longitude: -118 };
  await admin.put(`/groups/${context_id}`, { community_id: LOS_ANGELES });
  expect(await save({ notes: 'Bring water.' })).toMatchObject({ community_id: 1, start_datetime: FIRST });
  // The same wall time in the new town. A new place brings the town along, and with it the zone in
  // which 18:30 is read, so the meet starts 15 hours later than before.
  const start_datetime = Date.parse('2027-03-09T18:30-08:00') / 1000;
  expect(await save({ location })).toMatchObject({ community_id: LOS_ANGELES, start_datetime, location });

  const { id } = await save({});
  // A host takes the meet to a third town. Changing the schedule's time then brings it back, town
  // and place included, since 19:30 is read in the schedule's town.
  await admin.put(`/meets/${id}`, { community_id: HANOI, location: { name: 'Away', latitude: 21 } });
  const later = { community_id: LOS_ANGELES, start_datetime: start_datetime + HOUR, location };
  expect(await save({ start_time: 19.5 * HOUR })).toMatchObject(later);

  await admin.put(`/groups/${context_id}`, { sport_id: BADMINTON });
  const levels = { sport_id: BADMINTON, min_sport_level_value: 3 };
  // The level is one of the new sport, so the meet switches to that sport in the same step.
  expect(await save({ min_sport_level_value: 3 })).toMatchObject(levels);
});

test('a meet that was moved into the next week still belongs to the week that it was created for', async () => {
  const schedule = await newSchedule({ publish_lead_time: 7 * DAY });
  const [{ id }] = (await meetsOf(schedule)) as [MeetRecord];
  const moved = FIRST + 6 * DAY;
  expect((await admin.put(`/meets/${id}`, { start_datetime: moved })).status).toBe(200);
  expect(await meetsOf(schedule)).toMatchObject([{ start_datetime: moved, schedule_week: '2027-W10' }]);
  const path = `/schedules/${schedule.id}`;
  // The first meet now sits on Monday 15 March, in W11, but that week still counts as free, so
  // this makes a second meet.
  const next = (await admin.post(`${path}/meets`, { start_datetime: FIRST + 7 * DAY })).body.meet;
  expect([next.id === id, next.start_datetime]).toEqual([false, FIRST + 7 * DAY]);
  // Each meet goes to the Tuesday of its own schedule_week, so the moved one returns from 15 to 9
  // March, at 19:00.
  await admin.put(path, { start_time: 19 * HOUR, update_existing_meets: true });
  expect(await startsOf(schedule)).toEqual([FIRST + HOUR / 2, FIRST + 7 * DAY + HOUR / 2]);
});

test('lists omit schedules that are cached or not visible to the viewer', async () => {
  const schedule = await newSchedule();
  const list = (viewer: Client, hashes: string[] = []) =>
    viewer.post('/schedules/post_workaround', {
      ids: [schedule.id, randomUUID()],
      hashes,
      denormalized: true,
    });
  // A client sends the hashes it holds, and a match is answered with the id alone. The random id,
  // which matches nothing, is left out without an error, and so is a schedule that the viewer may
  // not see.
  const held = (await list(member)).body.schedules[0].hash;
  expect((await list(member, [held])).body).toEqual({ schedules: [], cached: [schedule.id] });
  expect((await list(server.newPerson('Stranger'))).body).toEqual({ schedules: [], cached: [] });
  expect((await admin.get(`/groups/${clubId}?scopes=COUNTS`)).body.counts.schedule_days).toContain(2);
});

test("a week shows its meet also to an admin without the tag that it is for, who can't open it", async () => {
  const tag = { id: randomUUID(), tag: 'Juniors', user_ids: [member.id] };
  await admin.post(`/groups/${clubId}/tags`, tag);
  const others = [{ reference_id: member.id, status: 1, is_host: true }];
  const schedule = await newSchedule({
    context_data: tag.id,
    participants: others,
    publish_lead_time: 7 * DAY,
  });
  const path = `/schedules/${schedule.id}/meets`;
  const [{ id }] = (await meetsOf(schedule)) as [MeetRecord];
  expect((await admin.get(`/meets/${id}`)).status).toBe(403);
  // What the admin gets in place of the meet: enough to see that the week is filled, without its
  // participants.
  const refused = { not_authorized: true, id, start_datetime: FIRST, status: 1, schedule_week: '2027-W10' };
  const [listed] = (await admin.get(path)).body;
  expect(listed).toMatchObject(refused);
  expect(listed).not.toHaveProperty('participants');
  expect((await admin.post(path, { start_datetime: FIRST })).body).toEqual({ meet: listed });
  // Once the meet has started, the admin's reduced entry is gone from the list, while the member
  // still sees the meet.
  goTo(FIRST + DAY);
  const past = `max_start_datetime=${clock.now()}`;
  expect([(await admin.get(`${path}?${past}`)).body, await meetsOf(schedule, past)]).toMatchObject([
    [],
    [{ id }],
  ]);
});

test('meets outlive their schedule, and its permanent link redirects to the next one', async () => {
  const schedule = await newSchedule({ publish_lead_time: 7 * DAY });
  const [meet] = (await meetsOf(schedule)) as [MeetRecord];
  const link = async () =>
    (await network.fetch(`${server.url}/vi/s/${schedule.id}/next`)).headers.get('location');
  expect(await link()).toBe(`/m/${meet.reference_code}`);
  // The cancelled meet isn't replaced, so there is no next one and the link falls back to the
  // club.
  await admin.put(`/meets/${meet.id}/cancellation`);
  expect(await link()).toBe('/clubs/@tuesdays');
  // A header can't carry these letters as they are, so the slug is percent-encoded in the
  // redirect.
  await admin.put(`/groups/${clubId}`, { slug: 'thứ-ba' });
  expect(await link()).toBe('/clubs/@th%E1%BB%A9-ba');
  expect((await admin.del(`/schedules/${schedule.id}`)).status).toBe(204);
  // The app opens there, and says that the schedule is gone.
  expect(await link()).toBe(`/s/${schedule.id}`);
  expect((await member.get(`/schedules/${schedule.id}/next`)).status).toBe(404);
  expect((await member.get(`/meets/${meet.id}`)).body.schedule_id).toBeNull();
});

test('only club members can be participants, and leaving the club removes them', async () => {
  const [host, stranger] = [server.newPerson('Host'), server.newPerson('Stranger')];
  setStatus(clubs.get(clubId)!, host.id, GroupUserStatus.Member, null);
  const participants = [
    { reference_id: host.id, status: 1, is_host: true },
    { reference_id: stranger.id, status: 1 },
  ];
  // The stranger is dropped silently: the request succeeds with the remaining participant.
  const schedule = await newSchedule({ participants });
  expect(schedule.participants.map(({ reference_id }) => reference_id)).toEqual([host.id]);
  const path = `/schedules/${schedule.id}`;
  // An ordinary member may edit the schedule as its host; that right ends when they leave the
  // club.
  expect((await host.put(path, { notes: 'Bring water' })).status).toBe(200);
  await admin.del(`/groups/${clubId}/users/${host.id}`);
  expect((await host.put(path, { notes: 'Mine' })).status).toBe(403);
  expect((await admin.get(`${path}/meets`)).status).toBe(200);
  const { schedules } = (await admin.post('/schedules/post_workaround', { ids: [schedule.id] })).body;
  expect(schedules[0].participants).toMatchObject([{ reference_id: admin.id, is_host: true }]);
});

test('whoever blocks the host of a schedule is left out, or its author while they run the club', async () => {
  const [founder, player, other, rival] = ['Founder', 'Player', 'Other', 'Rival'].map((name) =>
    server.newPerson(name),
  ) as [Client, Client, Client, Client];
  for (const [{ id }, status] of [
    [founder, GroupUserStatus.Admin],
    [player, GroupUserStatus.Member],
    [other, GroupUserStatus.Member],
    [rival, GroupUserStatus.Member],
  ] as const)
    setStatus(clubs.get(clubId)!, id, status, null);
  const participants = [
    { reference_id: admin.id, status: 1, is_host: true },
    { reference_id: player.id, status: 1 },
    { reference_id: other.id, status: 1 },
    { reference_id: rival.id, status: 1 },
  ];
  const schedule = await newSchedule({ participants }, founder);
  // The player blocks the author, who runs the club, and `other` blocks the host, so both are left
  // out. The rival blocks a plain participant, which has no effect. The admin blocks the author
  // too, but stays as host.
  for (const [who, target] of [
    [player, founder],
    [other, admin],
    [rival, player],
    [admin, founder],
  ] as const)
    await who.post(`/users/${who.id}/relations`, {
      type: UserRelationsType.Block,
      target_user_id: target.id,
    });
  const idsIn = ({ participants: entries }: Pick<MeetRecord | ScheduleRecord, 'participants'>) =>
    entries.map(({ reference_id }) => reference_id);
  const listed = async () =>
    idsIn((await admin.post('/schedules/post_workaround', { ids: [schedule.id] })).body.schedules[0]);
  goTo(PUBLISHED);
  expect(await listed()).toEqual([admin.id, rival.id]);
  // With the founder out of the club, blocking them no longer counts, so the player is back: the
  // list was filtered, not erased. `other` stays out because the host is still there. The meet
  // published earlier keeps its shorter list.
  await admin.del(`/groups/${clubId}/users/${founder.id}`);
  expect(await listed()).toEqual([admin.id, player.id, rival.id]);
  goTo(PUBLISHED + 7 * DAY);
  expect((await meetsOf(schedule)).map(idsIn)).toEqual([
    [admin.id, rival.id],
    [admin.id, player.id, rival.id],
  ]);
});
