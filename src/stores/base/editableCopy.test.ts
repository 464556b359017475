/*
 * Checks that saving a form changes what the user edited and keeps what another host saved while
 * it was open. Hana and Kim are two devices of one player on a server that the whole file shares,
 * so the tests create their own meets, clubs, schedules and competitions. The usual course is that
 * Kim opens a copy with `edit`, Hana saves a change, and Kim then saves the older copy. The
 * assertions mostly read the body of that last response, which shows how the server combined both.
 */
import { GroupType, GroupUserStatus, MeetFeeType, ScheduleParticipantType } from 'contract';
import type { Schedule } from '../schedules';
import { eventually } from '../../../test/app';
import { type Device, openDevice } from '../../../test/devices';
import { type BackEnd, startBackEnd } from '../../../test/server';

const HOUR = 3600;
const DAY = 24 * HOUR;
const TENNIS = 2;

let server: BackEnd;
let hana: Device;
let kim: Device;
/** Two hosts: here one on two devices. */
beforeAll(async () => {
  server = await startBackEnd();
  const player = await server.newPlayer();
  // Passing the same player signs both devices in as one user, who may therefore edit the same
  // things on either.
  [hana, kim] = [await openDevice(server, player), await openDevice(server, player)];
});
afterAll(async () => {
  for (const device of [hana, kim]) await device.close();
  await server.stop();
});

const tomorrow = () => Math.floor(Date.now() / 1000) + DAY;

async function newClub(): Promise<number> {
  const draft = hana.services.groups.resetNewGroup(GroupType.Standard);
  Object.assign(draft, { name: 'Net Gains', communityId: 4, sportId: TENNIS });
  await hana.services.groups.group.saveGroup(draft.id);
  // Kim's device has to hold the club too, since tests go on to edit it or its schedules from
  // there.
  await kim.services.groups.group.loadGroupById(draft.id);
  return draft.id;
}

async function newMember(clubId: number): Promise<number> {
  const { userId, services, close } = await openDevice(server);
  const membership = `/groups/${clubId}/users/${userId}` as const;
  // The order matters: Hana invites first, and then the new user accepts with their own session.
  // That is why the third device is closed only after the loop.
  for (const [by, status] of [
    [hana.services, GroupUserStatus.Invited],
    [services, GroupUserStatus.Member],
  ] as const)
    await by.schedules.api.gateway.sendWithToken('PUT', membership, { status });
  await close();
  return userId;
}

test('a meet keeps the start and fee that another host changed while its form was open', async () => {
  const draft = hana.services.meets.generateNewMeet();
  Object.assign(draft, { startDateTime: tomorrow(), feeType: MeetFeeType.PerPax, feeAmount: 5 });
  const { id } = (await hana.services.meets.meet.saveMeet(draft)).body;
  const { model } = await kim.services.meets.loadMeetById(id);
  // The copy is taken before Hana saves, so it still holds the old start and the fee of 5. Sending
  // the whole form would bring both back.
  const notes = kim.edit(model, { notes: 'Court 3', name: 'Ours' });

  const startDateTime = draft.startDateTime + HOUR;
  const held = hana.states.meets.getByMeetId(id);
  const fee = { feeType: MeetFeeType.TotalAutoSplit, feeAmount: 40 };
  await hana.services.meets.meet.saveMeet(hana.edit(held, { startDateTime, name: 'Mine', ...fee }));
  const { body } = await kim.services.meets.meet.saveMeet(notes);
  expect(body).toMatchObject({ start_datetime: startDateTime, fee_type: fee.feeType, fee_amount: 40 });
  // Of two changes to one field, the last counts.
  expect(body).toMatchObject({ notes: 'Court 3', name: 'Ours' });
});

test('a start that is set back after a lost response is saved', async () => {
  const draft = hana.services.meets.generateNewMeet();
  Object.assign(draft, { startDateTime: tomorrow() });
  const { id, start_datetime: startDateTime } = (await hana.services.meets.meet.saveMeet(draft)).body;
  // The copy differs from the saved meet by one hour, so the first save has a change to send.
  const form = hana.edit(hana.states.meets.getByMeetId(id), { startDateTime: startDateTime + HOUR });
  await server.dev('PUT', 'faults', [{ method: 'PUT', path: `/meets/${id}`, status: 0, after: true }]);
  expect((await hana.services.meets.meet.saveMeet(form)).isSuccess).toBe(false);
  // The form now equals the meet it was opened from. Comparing it with that alone would find
  // nothing to send, and the server would keep the start that is an hour later, from the save
  // whose response was lost.
  Object.assign(form, { startDateTime });
  const { body } = await hana.services.meets.meet.saveMeet(form);
  expect(body.start_datetime).toBe(startDateTime);
});

test('a new start keeps its time of day in a meet that another host has moved to another time zone', async () => {
  const [LOS_ANGELES, HO_CHI_MINH_CITY] = [4, 1];
  const draft = hana.services.meets.generateNewMeet();
  Object.assign(draft, { communityId: LOS_ANGELES, startDateTime: tomorrow() });
  const { id } = (await hana.services.meets.meet.saveMeet(draft)).body;
  const { model } = await kim.services.meets.loadMeetById(id);
  // 18:00 at -08:00 is 02:00 UTC on the 21st. After the move the same time of day at +07:00 is
  // 11:00 UTC on the 20th, so the saved start must be 15 hours earlier than the one entered here.
  const start = kim.edit(model, { startDateTime: Date.parse('2031-01-20T18:00-08:00') / 1000 });

  const held = hana.states.meets.getByMeetId(id);
  await hana.services.meets.meet.saveMeet(hana.edit(held, { communityId: HO_CHI_MINH_CITY }));
  // Waits until the move has reached Kim's model. Saving sooner would leave it to chance whether
  // her device knows the new time zone.
  await eventually(() => model!.communityId === HO_CHI_MINH_CITY);
  const { body } = await kim.services.meets.meet.saveMeet(start);
  expect(body.start_datetime).toBe(Date.parse('2031-01-20T18:00+07:00') / 1000);
});

test('an amount is saved together with what it is for', async () => {
  const draft = hana.services.meets.generateNewMeet();
  Object.assign(draft, { startDateTime: tomorrow(), feeType: MeetFeeType.PerPax, feeAmount: 5 });
  const { id } = (await hana.services.meets.meet.saveMeet(draft)).body;
  const { model } = await kim.services.meets.loadMeetById(id);
  // Only the amount is edited, from 5 to 6; the type stays per person in this copy.
  const amount = kim.edit(model, { feeAmount: 6 });
  const held = hana.states.meets.getByMeetId(id);
  const split = { feeType: MeetFeeType.TotalAutoSplit, feeAmount: 40 };
  await hana.services.meets.meet.saveMeet(hana.edit(held, split));
  const { body } = await kim.services.meets.meet.saveMeet(amount);
  // Had the amount been sent alone, it would have met Hana's new type: a total of 6 to be split,
  // instead of 6 per person. So the unedited type goes along and replaces hers, unlike in the
  // first test, where Kim leaves the fee alone.
  expect(body).toMatchObject({ fee_type: MeetFeeType.PerPax, fee_amount: 6 });
});

test('so does a weekly schedule', async () => {
  const clubId = await newClub();
  const { schedules } = hana.services;
  const draft = schedules.generateNewSchedule(clubId)!;
  const host = { reference_type: ScheduleParticipantType.User, reference_id: hana.userId, is_host: true };
  draft.parseJson({ ...draft.toJSON(), participants: [host] });
  Object.assign(draft, { frequencyUnit: 3, startTime: 12 * HOUR, publishLeadTime: DAY });
  await schedules.schedule.createSchedule(draft);
  const { model } = await kim.services.schedules.loadScheduleById(draft.id);
  const notes = kim.edit(model, { notes: 'Court 3' });

  const held = hana.states.schedules.getByScheduleId(draft.id);
  await schedules.schedule.saveSchedule(hana.edit(held, { startTime: 13 * HOUR, feeAmount: 7 }));
  const { body } = await kim.services.schedules.schedule.saveSchedule(notes);
  // The start is Hana's 46,800 seconds, not the 43,200 that Kim's copy still holds.
  expect(body.schedule).toMatchObject({ notes: 'Court 3', start_time: 13 * HOUR, fee_amount: 7 });
});

test('of the people of a schedule, only those are saved whom the form has changed', async () => {
  const clubId = await newClub();
  const [lee, mia] = [await newMember(clubId), await newMember(clubId)];
  const person = (reference_id: number, own = {}) => ({ reference_type: 1, reference_id, status: 1, ...own });
  const host = { is_host: true };
  const { schedules } = hana.services;
  const draft = schedules.generateNewSchedule(clubId)!;
  draft.parseJson({ ...draft.toJSON(), participants: [person(hana.userId, host), person(lee)] });
  Object.assign(draft, { frequencyUnit: 3, startTime: 12 * HOUR, publishLeadTime: DAY });
  await schedules.schedule.createSchedule(draft);
  const { model } = await kim.services.schedules.loadScheduleById(draft.id);
  const save = async (on: Device, form: Schedule, ...participants: object[]) => {
    // `parseJson` puts the given people in place of the form's list and returns the form, so each
    // call saves a complete list, as a form would.
    const { status, body } = await on.services.schedules.schedule.saveSchedule(
      form.parseJson({ participants }),
    );
    return status === 200 ? body.schedule.participants : status;
  };
  // Opened while the schedule has Hana as host and Lee as a plain participant; that is the state
  // against which Kim's changes count.
  const lesson = kim.edit(model, {});

  const held = hana.states.schedules.getByScheduleId(draft.id);
  // Hana leaves herself out and adds Mia as host, which Kim's open form does not know.
  await save(hana, hana.edit(held, {}), person(lee), person(mia, host));
  const coach = person(lee, { is_coach: true });
  const people = await save(kim, lesson, person(hana.userId, host), coach);
  // Kim's list names Hana and lacks Mia, but against her opened copy only Lee has changed, by
  // becoming coach. So Lee's change is saved, Hana stays removed and Mia stays host.
  expect(people).toMatchObject([coach, person(mia, host)]);

  // Each removes the host that the other keeps.
  await save(hana, hana.edit(held, {}), person(lee, host), person(mia, host));
  // Loads both hosts, Lee and Mia, so that Kim's next form starts from them.
  await kim.services.schedules.loadScheduleById(draft.id);
  const other = kim.edit(model, {});
  await save(hana, hana.edit(held, {}), person(lee, host));
  // Hana has removed Mia, and Kim now removes Lee. Both removals together would leave the schedule
  // without a host, so the server answers with a conflict.
  expect(await save(kim, other, person(mia, host))).toBe(409);
});

test('so does a competition', async () => {
  const { competitions } = hana.services;
  const draft = competitions.generateNewCompetition();
  Object.assign(draft, { name: 'Cup', communityId: 4, sportId: TENNIS, startDateTime: tomorrow() });
  await competitions.competition.saveCompetition(draft);
  const { model } = await kim.services.competitions.competition.loadCompetitionById(draft.id);
  const notes = kim.edit(model, { notes: 'Bring water' });

  // Kim's copy was made before this, so it has neither the longer duration nor the new name.
  await competitions.competition.saveCompetition(hana.edit(draft, { duration: 3 * DAY, name: 'Spring cup' }));
  const { body } = await kim.services.competitions.competition.saveCompetition(notes);
  expect(body).toMatchObject({ notes: 'Bring water', duration: 3 * DAY, name: 'Spring cup' });
});

test('a club keeps the settings that are not among the changes', async () => {
  const id = await newClub();
  // Kim's device misses the live update.
  await kim.states.app.mqttGateway.disconnect();
  await hana.services.groups.updateSettings(id, { name: 'Early Birds' });
  // Kim's device still holds the name 'Net Gains'. If the settings were sent as a whole, this
  // would undo the new name.
  await kim.services.groups.updateSettings(id, { description: 'Come and play' });
  // The club is loaded again because Kim's device, being disconnected, cannot have heard of Hana's
  // change.
  const { model } = await kim.services.groups.group.loadGroupById(id);
  expect(model).toMatchObject({ name: 'Early Birds', description: 'Come and play' });
});
