import {
  type MeetMatchGeneratorScheme,
  MeetParticipantStatus as Status,
  type MeetParticipantTag,
  MeetParticipantType as Type,
  MeetPrivacy,
} from 'contract';
import { eventually } from '../../../test/app';
import { type Device, openDevice } from '../../../test/devices';
import { type BackEnd, startBackEnd } from '../../../test/server';
import { fuzz } from '../../../test/fuzz';
import type { Meet, MeetParticipant } from '.';
import type { ParticipantValues } from './participants/participantRequest';

const { Approved, Invited, Requested, Waitlist } = Status;
const HOUR = 3600;

let server: BackEnd;
let hana: Device;
let kim: Device;
let bo: Device;
const devices = () => [hana, kim, bo];

beforeAll(async () => {
  server = await startBackEnd();
  [hana, kim, bo] = [await openDevice(server), await openDevice(server), await openDevice(server)];
});
afterAll(async () => {
  for (const device of devices()) await device.close();
  await server.stop();
});
beforeEach(() => {
  for (const device of devices()) device.shownMessages.length = 0;
});

/** Hana organises and does not play; everybody has the meet open. */
async function organise(settings: object): Promise<number> {
  const draft = hana.services.meets.generateNewMeet();
  const start = Math.floor(Date.now() / 1000) + 48 * HOUR;
  Object.assign(draft, { startDateTime: start, autoApproval: true, ...settings });
  const { body } = await hana.services.meets.meet.saveMeet(draft);
  await Promise.all(devices().map(({ services }) => services.meets.loadMeetById(body.id)));
  return body.id;
}

const own = (device: Device, id: number) => device.states.meets.getByMeetId(id)?.userParticipant?.status;
const join = ({ services }: Device, id: number) =>
  services.meets.participant.status.onJoin({ id }, null, { force: true });
const decline = ({ services }: Device, id: number) => services.meets.participant.status.onDecline(id);
const answersOf = (device: Device, id: number) =>
  device.states.meets
    .getByMeetId(id)
    ?.participants.map(({ referenceId, status, tags }) => `${referenceId} ${status} ${tags}`)
    .sort();

/** All approved participants play, on one court. */
const plan = (device: Device, id: number, scheme: MeetMatchGeneratorScheme) => ({
  scheme,
  participantIds: device.states.meets.getByMeetId(id)!.approvedParticipants.map((one) => one.id),
  teamIds: [],
  sublocations: [0],
  rankingCriteria: null,
  prioritizeLeastMatches: false,
  limitRounds: null,
});

test.each([
  ['joins', join, Approved],
  ['withdraws once more', decline, undefined],
])('a player %s after a withdrawal and an answer whose responses were lost', async (_, act, status) => {
  const id = await organise({});
  const answers = bo.services.meets.participant.status;
  await answers.onMaybe(id);
  let lost = 0;
  bo.networkFaults = async (send, { method }) => {
    const response = await send();
    if (method === 'GET') return response;
    lost += 1;
    throw new TypeError('Failed to fetch');
  };
  void answers.onDecline(id);
  await eventually(() => lost === 1);
  void answers.onMaybe(id);
  await eventually(() => lost === 2);
  bo.networkFaults = (send) => send();
  await act(bo, id);
  await bo.services.meets.loadMeetById(id);
  expect(own(bo, id)).toBe(status);
});

test('the last place is given once, and the next on the waitlist is promoted when it is free again', async () => {
  const id = await organise({ numPlayers: 1 });
  await Promise.all([join(kim, id), join(bo, id)]);
  const [first, second] = own(kim, id) === Approved ? [kim, bo] : [bo, kim];
  expect([own(first, id), own(second, id)]).toEqual([Approved, Waitlist]);
  expect([first.shownMessages, second.shownMessages]).toEqual([
    ["You're in. See you there!"],
    [expect.stringContaining('waitlist')],
  ]);

  await decline(first, id);
  await eventually(() => own(second, id) === Approved && own(first, id) === Status.Declined);
  await eventually(() => new Set(devices().map((device) => String(answersOf(device, id)))).size === 1);
});

test('an invited coach leaves the last place to the next player', async () => {
  const id = await organise({ numPlayers: 3 });
  const { participant } = hana.services.meets;
  for (const name of ['An', 'Chi'])
    await participant.addParticipant({ meetId: id, refType: 2, status: Approved, externalRef: { name } });
  await participant.addParticipant({
    meetId: id,
    refType: Type.User,
    refId: kim.userId,
    status: Invited,
    isCoach: true,
  });
  await eventually(() => own(kim, id) === Invited);
  await join(kim, id);
  await join(bo, id);
  expect([own(kim, id), own(bo, id)]).toEqual([Status.Spectator, Approved]);
  expect(kim.states.meets.getByMeetId(id)!.userParticipant!.isCoach).toBe(true);
});

test("a host's edit keeps players who joined meanwhile", async () => {
  const id = await organise({ numPlayers: 4, autoApproval: false });
  const draft = hana.services.meets.generateNewMeet();
  draft.parseJson(hana.states.meets.getByMeetId(id)!.toJSON());
  await join(kim, id);
  draft.notes = 'Court 3';
  draft.startDateTime += HOUR;
  expect((await hana.services.meets.meet.saveMeet(draft, true)).status).toBe(200);
  const held = hana.states.meets.getByMeetId(id)!;
  expect([held.notes, held.endDateTime, held.participants.length]).toEqual(['Court 3', draft.endDateTime, 2]);

  const entry = held.participants.find(({ referenceId }) => referenceId === kim.userId)!;
  expect(entry.status).toBe(Requested);
  await hana.services.meets.participant.updateParticipant(id, {
    id: entry.id,
    status: Approved,
    tags: ['paid'],
  });
  await eventually(() => own(kim, id) === Approved);
  expect(kim.states.meets.getByMeetId(id)!.userParticipant!.tags).toEqual(['paid']);
});

test('a refused join is rolled back, and one whose response was lost eventually shows', async () => {
  const id = await organise({ numPlayers: 4 });
  const path = `/meets/${id}/participants`;
  await server.dev('PUT', 'faults', [{ method: 'POST', path, status: 500 }]);
  await join(kim, id);
  const failed = expect.stringMatching(/^Tennis doubles with Kim: Something went wrong/);
  expect([own(kim, id), kim.shownMessages]).toEqual([undefined, [failed]]);
  await server.dev('PUT', 'faults', [{ method: 'POST', path, status: 0, after: true }]);
  const joined = join(kim, id);
  await eventually(() => own(kim, id) === Approved);
  await joined;
  expect([own(kim, id), hana.states.meets.getByMeetId(id)!.participants.length]).toEqual([Approved, 2]);
});

test('a removed player loses access to a private meet', async () => {
  const id = await organise({ numPlayers: 4, privacy: MeetPrivacy.Private });
  expect(kim.states.meets.getByMeetId(id)).toMatchObject({ notAuthorized: true, participants: [] });
  await hana.services.meets.participant.addParticipant({
    meetId: id,
    refType: 1,
    refId: kim.userId,
    status: Status.Invited,
  });
  await eventually(() => own(kim, id) === Status.Invited);
  await join(kim, id);
  expect(own(kim, id)).toBe(Approved);
  const entryAtHost = () =>
    hana.states.meets.getByMeetId(id)!.participants.find(({ referenceId }) => referenceId === kim.userId);
  await eventually(() => entryAtHost()?.status === Approved);
  await hana.services.meets.participant.deleteParticipant(id, entryAtHost()!.id);
  await eventually(() => kim.states.meets.getByMeetId(id)?.notAuthorized);
  expect(kim.states.meets.getByMeetId(id)!.participants).toEqual([]);
});

test('a deleted meet is removed from every device', async () => {
  const id = await organise({ numPlayers: 4 });
  await join(kim, id);
  await hana.services.meets.meet.deleteMeet(id);
  await eventually(() => !kim.states.meets.getByMeetId(id));
});

test('matches are previewed by one, stored, played, and seen by all', async () => {
  const id = await organise({ numPlayers: 4 });
  const { matches, participant } = hana.services.meets;
  for (const name of ['An', 'Chi', 'Duc', 'Em'])
    await participant.addParticipant({ meetId: id, refType: 2, status: Approved, externalRef: { name } });
  const meet = hana.states.meets.getByMeetId(id)!;
  const preview = (await matches.generateMatches(id, plan(hana, id, 'ROTATING_PARTNERS'))).models;
  expect([preview!.length, meet.matches]).toEqual([3, []]);
  const [first] = (await matches.persistMatches(id, preview!, [])).models!;
  await eventually(() => kim.states.meets.getByMeetId(id)!.matches.length === 3);
  await eventually(() => kim.states.meets.getByMeetId(id)!.matchConfig?.scheme === 'ROTATING_PARTNERS');
  await matches.updateMatch(id, first!.id, 2, 1, 3);
  await matches.deleteMatch(id, preview![1]!.id);
  await eventually(() => {
    const seen = kim.states.meets.getByMeetId(id)!.matches;
    return seen.length === 2 && seen.some((one) => one.round === 2 && one.sublocationIdx === 1);
  });
});

test.each([1, 9, 23])(
  "under random network faults, every device converges on the server's state (seed %i)",
  async (seed) => {
    const { calm, pause, pick, networkFaults } = fuzz(seed);
    const id = await organise({ numPlayers: 2, allowPlusOne: true });
    const people = () => hana.services.meets.participant;
    const someone = () => {
      const others = hana.states.meets.getByMeetId(id)!.participants.filter(({ isHost }) => !isHost);
      return pick(others)?.id ?? 0;
    };
    const under: Promise<unknown>[] = [];
    const deeds: (() => Promise<unknown>)[] = [
      () => join(pick([kim, bo]), id),
      () => join(pick([kim, bo]), id),
      () => decline(pick([kim, bo]), id),
      () => pick([kim, bo]).services.meets.participant.status.onMaybe(id),
      () =>
        people().addParticipant({ meetId: id, refType: 2, status: Approved, externalRef: { name: 'Chi' } }),
      () => people().updateParticipant(id, { id: someone(), status: pick([Approved, Waitlist]) }),
      () => people().updateParticipant(id, { id: someone(), tags: pick([['paid'], [], ['unpaid', 'late']]) }),
      () => people().deleteParticipant(id, someone()),
      () => people().bulkParticipants(id, 'guest', null, [someone()]),
      () => hana.services.meets.meet.saveNotes(hana.states.meets.getByMeetId(id)!, `Court ${under.length}`),
      () => hana.services.meets.matches.generateMatches(id, plan(hana, id, 'SINGLES'), true),
      () =>
        hana.services.meets.matches.deleteMatch(id, hana.states.meets.getByMeetId(id)!.matches[0]?.id ?? ''),
      () => pick(devices()).services.meets.loadMeetById(id),
      async () => {
        const { app } = pick(devices()).states;
        if (app.mqttStatus !== 'connected') return;
        await app.mqttGateway.disconnect();
        await pause(50);
        await app.mqttGateway.connect();
      },
    ];

    for (const device of devices()) device.networkFaults = networkFaults;
    for (let step = 0; step < 60; step += 1) {
      under.push(pick(deeds)());
      await pause(25);
    }
    await Promise.all(under);
    for (const device of devices()) device.networkFaults = (send) => send();
    await calm();
    await eventually(() => devices().every(({ states }) => states.app.mqttStatus === 'connected'));

    const { api, matches } = hana.services.meets;
    const { body: meet } = await api.getMeetById(id);
    const { body: played } = await matches.api.getMatches(id);
    const truth = JSON.stringify([
      meet.notes ?? '',
      meet.participants.map((one: any) => [one.id, one.reference_id, one.status, one.tags]),
      played.map((match: any) => match.id),
    ]);
    const shown = ({ states }: Device) => {
      const held = states.meets.getByMeetId(id)!;
      return JSON.stringify([
        held.notes,
        held.participants.map((one) => [one.id, one.referenceId, one.status, one.tags]),
        held.matches.map((match) => match.id),
      ]);
    };
    // No page is reopened: live updates alone must deliver everything.
    for (const device of devices()) await eventually(() => shown(device) === truth);
  },
);

test.each([2, 5, 14])(
  'three hosts lose their connections, and the meet has what each of them has changed (seed %i)',
  async (seed) => {
    const { calm, networkFaults, pause } = fuzz(seed, { hangs: 0.2 });
    const id = await organise({ numPlayers: 8 });
    const held = (device: Device) => device.states.meets.getByMeetId(id)!;
    const { participant } = hana.services.meets;
    const invite = (refId: number, isHost: boolean) =>
      participant.addParticipant({ meetId: id, refType: Type.User, refId, status: Invited, isHost });
    for (const { userId } of [kim, bo]) await invite(userId, true);
    for (let count = 0; count < 3; count += 1) await invite((await server.newPlayer()).userId, false);
    await eventually(() => devices().every((device) => held(device).participants.length === 6));
    const players = held(hana).participants.filter(({ isHost }) => !isHost);
    const start = held(hana).startDateTime;

    /** Like somebody who taps again after an error. */
    const insist = async (save: () => Promise<{ isSuccess: boolean }>) => {
      while (!(await save()).isSuccess) await pause(100);
    };
    const setting = (device: Device, changes: object) =>
      insist(() => device.services.meets.meet.saveMeet(device.edit(held(device), changes), true));
    const forAll = async (device: Device, change: (entry: MeetParticipant) => ParticipantValues) => {
      for (const player of players)
        await insist(() => {
          const entry = held(device).participants.find((each) => each.id === player.id)!;
          return device.services.meets.participant.updateParticipant(id, { id: entry.id, ...change(entry) });
        });
    };
    const tag = (name: MeetParticipantTag) => (entry: MeetParticipant) => ({
      tags: [...entry.tags.filter((held) => held !== name), name],
    });

    for (const device of devices()) device.networkFaults = networkFaults;
    await Promise.all([
      forAll(hana, tag('paid')),
      forAll(hana, () => ({ sublocation: 2 })),
      forAll(kim, tag('checked_in')),
      forAll(kim, () => ({ isReferee: true })),
      forAll(bo, tag('guest')),
      forAll(bo, () => ({ isCoach: true })),
      setting(hana, { startDateTime: start + HOUR }),
      setting(kim, { notes: 'Court 3' }),
      setting(bo, { numPlayers: 12 }),
    ]);
    for (const device of devices()) device.networkFaults = (send) => send();
    await calm();

    const wanted = JSON.stringify([
      [start + HOUR, 'Court 3', 12],
      ...players.map(() => [['checked_in', 'guest', 'paid'], 2, true, true]),
    ]);
    const shown = (meet: Meet) =>
      JSON.stringify([
        [meet.startDateTime, meet.notes, meet.numPlayers],
        ...meet.participants
          .filter((entry) => !entry.isHost)
          .map((entry) => [entry.tags.toSorted(), entry.sublocation, entry.isReferee, entry.isCoach]),
      ]);
    await eventually(() => devices().every((device) => shown(held(device)) === wanted)).catch(() => {});
    expect(devices().map((device) => shown(held(device)))).toEqual([wanted, wanted, wanted]);
    await hana.services.meets.loadMeetById(id);
    expect(shown(held(hana))).toBe(wanted);
  },
  60_000,
);
