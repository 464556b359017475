/*
 * Runs three devices against one started back end and checks that people who change the same match
 * at the same moment all end up with the same values, which the server also holds. The back end
 * and the devices are opened once and shared, while each test starts its own cup. The first test
 * delays live updates and makes a score request fail halfway. The second puts random faults on
 * every device's network while five loops of changes run, then lifts the faults, delivers the
 * scores and compares server and devices.
 */
import { CompetitionDrawFormatType, CompetitionStatus } from 'contract';
import type { APIResponse } from '~/common/http';
import { timeout } from '~/common/utilities';
import { eventually } from '../../../../test/app';
import { addStaff, enterTeams, held, organise } from '../../../../test/deviceCompetitions';
import { type Device, openDevice } from '../../../../test/devices';
import { fuzz } from '../../../../test/fuzz';
import { type BackEnd, startBackEnd } from '../../../../test/server';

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
  // Devices close before the server they are connected to stops.
  for (const device of devices()) await device.close();
  await server.stop();
});

/** Live updates arrive late, though in order. */
function delayNews({ states }: Device, milliseconds: number): void {
  // Replacing the method on the instance slows only this device. Every message waits equally long,
  // which keeps them in order, and the original is bound because it is called without its gateway.
  const gateway = states.app.mqttGateway as unknown as { receive(text: string): Promise<void> };
  const receive = gateway.receive.bind(gateway);
  gateway.receive = async (text) => {
    await timeout(milliseconds);
    await receive(text);
  };
}

/**
 * Looked up anew on each call, so that a test reads what the device holds now and not an object
 * from before an update.
 */
const setOf = (device: Device, id: string) => held(device, id).matches[0]!.scores[0]!;
const scoreOf = (device: Device, id: string) => {
  const { team1Score, team2Score } = setOf(device, id);
  return [team1Score, team2Score];
};

/** Opens the editor of the set, as the page does. */
async function open(device: Device, id: string): Promise<void> {
  const { score } = device.services.competitions;
  await score.loadCompetitionScoreById(setOf(device, id).id, held(device, id).matches[0]!.id, null, id);
}

function tap(device: Device, id: string, side: 'team1Score' | 'team2Score'): void {
  const set = setOf(device, id);
  // A set without a score counts from 0, so the first tap makes it 1. The held set changes before
  // any request, so the next tap builds on this one.
  set[side] = (set[side] ?? 0) + 1;
  device.services.competitions.score.updateScore(set.id, set);
}

/** A started cup with one match, which Hana organises. Every device has it open. */
async function startCup(addOthers: (id: string) => Promise<unknown>): Promise<string> {
  const id = await organise(hana, { drawFormat: CompetitionDrawFormatType.SingleRoundRobin });
  await enterTeams(hana, id, ['Rackets', 'Strings']);
  await addOthers(id);
  await hana.services.competitions.competition.updateCompetitionStatus(CompetitionStatus.Started, id);
  // Only Kim and Bo load the cup, after the staff and the start are saved. Hana's device made
  // those changes itself.
  await Promise.all(
    [kim, bo].map(({ services }) => services.competitions.competition.loadCompetitionById(id)),
  );
  return id;
}

test('two people score one match, and no point is lost', async () => {
  const id = await startCup((cup) => addStaff(hana, cup, kim, { isReferee: true }));
  await Promise.all([open(hana, id), open(kim, id)]);
  // Hana's news is 1300 ms late, longer than either pause between taps, so she receives scores
  // that are older than the one she shows.
  for (const [index, device] of devices().entries()) delayNews(device, [1300, 700, 200][index]!);

  const count = async (device: Device, side: 'team1Score' | 'team2Score', points: number) => {
    for (let point = 1; point <= points; point += 1) {
      const before = setOf(device, id)[side] ?? 0;
      // Each side has one scorer, so before tap 5 it must show exactly 4. An old update that
      // overwrites newer taps fails here, not just at the end.
      expect(before).toBe(point - 1);
      tap(device, id, side);
      // Every few points there is a longer rally, so that some are sent between the taps.
      await timeout(point % 4 ? 200 : 700);
    }
  };
  // Hana's 21 taps take about 6.7 seconds (16 pauses of 200 ms and 5 of 700), Kim's 17 about 5.4,
  // so a fault after 2.5 seconds hits both while they are counting.
  const middle = timeout(2500).then(() =>
    server.dev('PUT', 'faults', [
      { method: 'PUT', path: `/competitions/scores/${setOf(hana, id).id}`, status: 503 },
    ]),
  );
  await Promise.all([count(hana, 'team1Score', 21), count(kim, 'team2Score', 17), middle]);
  expect(scoreOf(hana, id)[0]).toBe(21);
  await eventually(() => devices().every((device) => scoreOf(device, id).join() === '21,17'));

  // Loading again replaces what the devices merged themselves with what the server has saved.
  await Promise.all(
    devices().map(({ services }) => services.competitions.competition.loadCompetitionById(id)),
  );
  const { body } = await bo.services.competitions.score.api.getScore(setOf(bo, id).id);
  expect([body[0]!.team1_score, body[0]!.team2_score]).toEqual([21, 17]);
  for (const device of devices()) expect(scoreOf(device, id)).toEqual([21, 17]);
  expect(devices().flatMap(({ shownMessages }) => shownMessages)).toEqual([]);
});

/** The points of each side, the court, and so on, after all changes. */
const LAST = 5;

test.each([2, 5])(
  'three organisers lose their connections, and the match has what each of them has changed (seed %i)',
  async (seed) => {
    const { calm, networkFaults, pause, random } = fuzz(seed, { hangs: 0.2 });
    const id = await startCup(async (cup) => {
      for (const device of [kim, bo]) await addStaff(hana, cup, device, { isAdmin: true });
    });
    await Promise.all(devices().map((device) => open(device, id)));
    const matchIn = (device: Device) => held(device, id).matches[0]!;
    // Read before any change, so that every hour is added to the same start and the last one is
    // known in advance.
    const start = held(hana, id).startDateTime;
    const schedule = (device: Device, values: object) =>
      device.services.competitions.match.scheduleMatch(id, matchIn(device), values);
    /** Like somebody who taps again after an error. */
    const insist = async (save: (value: number) => Promise<APIResponse>) => {
      // The next value waits until this one has succeeded, so 5 is the last value saved for its
      // field.
      for (let value = 1; value <= LAST; value += 1) while (!(await save(value)).isSuccess) await pause(100);
    };
    const count = async (device: Device, side: 'team1Score' | 'team2Score') => {
      for (let point = 1; point <= LAST; point += 1) {
        tap(device, id, side);
        await pause(random() < 0.5 ? 1200 : 200);
      }
    };

    // Faults begin only after the setup, which has no retries.
    for (const device of devices()) device.networkFaults = networkFaults;
    // Each field has a single writer, so the final values are certain however the requests
    // interleave.
    await Promise.all([
      count(hana, 'team1Score'),
      count(kim, 'team2Score'),
      insist((court) => schedule(hana, { sublocationIdx: court })),
      insist((hour) => schedule(kim, { startDateTime: start + hour * 3600 })),
      insist((value) => {
        const copy = bo.edit(matchIn(bo), { notes: `Umpire ${value}` });
        return bo.services.competitions.match.saveCompetitionMatch(id, copy);
      }),
    ]);
    // Requests pass through again before the scores are delivered, so that what is still waiting
    // can arrive.
    for (const device of devices()) device.networkFaults = (send) => send();
    await calm();
    await Promise.all(devices().map(({ services }) => services.competitions.score.deliverAll()));

    const wanted = [LAST, LAST, LAST, start + LAST * 3600, `Umpire ${LAST}`].join();
    const { body } = await bo.services.competitions.match.api.getMatchById(matchIn(bo).id);
    const [set] = body.scores;
    expect(
      [set!.team1_score, set!.team2_score, body.sublocation_idx, body.start_datetime, body.notes].join(),
    ).toBe(wanted);
    const shown = (device: Device) => {
      const { sublocationIdx, startDateTime, notes: text } = matchIn(device);
      return [...scoreOf(device, id), sublocationIdx, startDateTime, text].join();
    };
    // A timeout is ignored here, because the next line then fails with the values of each device
    // instead.
    await eventually(() => devices().every((device) => shown(device) === wanted)).catch(() => {});
    expect(devices().map(shown)).toEqual([wanted, wanted, wanted]);
  },
  60_000,
);
