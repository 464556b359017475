/*
 * Runs two devices against one real back end and checks that what one user does arrives at the
 * other. Hana owns the club and Kim is a member; the setup invites Kim, accepts, and caches the
 * club on both devices. Tests share this setup and wait with `eventually` for live updates, whose
 * arrival time is not fixed.
 */
import { type ClubRecord, GroupUserStatus } from 'contract';
import { eventually } from '../../../test/app';
import { type Device, openDevice } from '../../../test/devices';
import { type BackEnd, startBackEnd } from '../../../test/server';
import type { Schedule } from '.';

const HOUR = 3600;
const DAY = 24 * HOUR;
const TENNIS = 2;

let server: BackEnd;
let hana: Device;
let kim: Device;
let clubId: number;

beforeAll(async () => {
  server = await startBackEnd();
  hana = await openDevice(server);
  kim = await openDevice(server);
  const club = { name: 'Tuesdays', type: 1, community_id: 1, sport_id: TENNIS, visibility: 1 };
  const { gateway } = hana.services.schedules.api;
  clubId = (await gateway.sendWithToken<ClubRecord>('POST', '/groups', club)).body.id;
  const member = `/groups/${clubId}/users/${kim.userId}`;
  // Membership takes two steps: Hana's device sends the invitation and Kim's accepts it with its
  // own token.
  await gateway.sendWithToken('PUT', member, { status: GroupUserStatus.Invited });
  const accepted = { status: GroupUserStatus.Member };
  await kim.services.schedules.api.gateway.sendWithToken('PUT', member, accepted);
  // Drafting a schedule needs the club in the cache.
  for (const { services } of [hana, kim]) await services.groups.group.loadGroupById(clubId);
});
afterAll(async () => {
  // The devices disconnect while the server is still running.
  for (const device of [hana, kim]) await device.close();
  await server.stop();
});

test("changes to a club's weekly schedule reach every member", async () => {
  const { schedule: one } = hana.services.schedules;
  const draft = hana.services.schedules.generateNewSchedule(clubId)!;
  // The clock is moved seven hours ahead to read the weekday at UTC+7. `getUTCDay` counts from
  // Sunday as 0, so adding one gives tomorrow as an ISO weekday: Saturday is 6 and becomes 7,
  // Sunday.
  const tomorrow = (new Date(Date.now() + 7 * HOUR * 1000).getUTCDay() % 7) + 1;
  const person = { reference_type: 1, reference_id: hana.userId, status: 1, is_host: true };
  // With seven days of lead time tomorrow's meet is due at once, while the following one is about
  // eight days away. Creation therefore yields exactly one meet.
  Object.assign(draft, {
    frequencyUnit: tomorrow,
    startTime: 12 * HOUR,
    publishLeadTime: 7 * DAY,
    autoApproval: true,
  });
  // Participants are given as a wire record, which `parseJson` turns into models along with the
  // draft's other values.
  draft.parseJson({ ...draft.toJSON(), participants: [person] });
  expect((await one.createSchedule(draft)).status).toBe(200);
  const held = hana.states.schedules.getByScheduleId(draft.id)!;
  const [meetId] = held.meetIds;
  expect(held.meetIds).toHaveLength(1);
  // Kim's device has not asked for the schedule, so it can only have come through a live update.
  await eventually(() => kim.states.schedules.getByScheduleId(draft.id));
  await kim.services.meets.loadMeetById(meetId!);
  await kim.services.meets.participant.status.onJoin({ id: meetId }, null, { force: true });

  // The import at the top brings in the type alone, so the class is fetched here.
  const { Schedule: Copy } = require('.') as { Schedule: typeof Schedule };
  const edited = new Copy(hana.states, JSON.parse(JSON.stringify(held.toJSON())));
  Object.assign(edited, { notes: 'Court 3', startTime: 13 * HOUR, updateExistingMeets: true });
  // Read before the save, because the live update overwrites it. Moving the start from 12 to 13
  // o'clock must add 3600 seconds.
  const before = kim.states.meets.getByMeetId(meetId)!.startDateTime;
  expect((await one.saveSchedule(edited)).body.errors).toEqual([]);
  await eventually(() => kim.states.meets.getByMeetId(meetId)!.startDateTime === before + HOUR);
  expect(kim.states.meets.getByMeetId(meetId)).toMatchObject({
    notes: 'Court 3',
    participants: { length: 2 },
  });

  // The same weekday one week later, at the new hour.
  const next = await one.createScheduledMeet(draft.id, before + HOUR + 7 * DAY);
  expect(held.meetIds).toEqual([meetId, next.body.meet.id]);
  await one.changeScheduleStatus(draft.id, 2);
  await eventually(() => kim.states.schedules.getByScheduleId(draft.id)!.status === 2);
  // The query takes Unix seconds, while `Date.now` counts milliseconds. Both meets are still
  // listed after the status change.
  const coming = await one.loadScheduleMeets(draft.id, { minStartDateTime: Math.floor(Date.now() / 1000) });
  expect([coming.status, coming.body.length]).toEqual([200, 2]);

  await one.deleteSchedule(draft.id);
  await eventually(() => !kim.states.schedules.getByScheduleId(draft.id));
  // The meet itself outlives its schedule and just loses the link to it.
  await eventually(() => kim.states.meets.getByMeetId(meetId)!.scheduleId === null);
});

test('a receipt reaches the organiser', async () => {
  const meet = hana.services.meets.generateNewMeet();
  const startDateTime = Math.floor(Date.now() / 1000) + 48 * HOUR;
  Object.assign(meet, { startDateTime, autoApproval: true, feeType: 2, feeAmount: 5 });
  const { id } = (await hana.services.meets.meet.saveMeet(meet)).body;
  await kim.services.meets.loadMeetById(id);
  await kim.services.meets.participant.status.onJoin({ id }, null, { force: true });
  // The transaction refers to the participant's id, which exists once Kim has joined.
  const own = kim.states.meets.getByMeetId(id)!.userParticipant!;
  const pixel =
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
  const { model } = await kim.services.payments.transactions.upsertTransaction({
    contextType: 2,
    contextId: id,
    referenceType: 1,
    referenceId: own.id,
    receiptFileType: 'image/png',
    receiptFileB64: pixel,
  });
  // Hana loads the transactions explicitly here, and the ids must match those that Kim's device
  // received.
  await hana.services.meets.meet.loadPaymentTransactions(id);
  const [receipt] = hana.states.meets.getByMeetId(id)!.paymentTransactions;
  expect([receipt!.id, receipt!.referenceId, receipt!.media!.id]).toEqual([
    model!.id,
    own.id,
    model!.media!.id,
  ]);
  expect((await kim.services.payments.transactions.deleteTransaction(model!.id)).isSuccess).toBe(true);
});
