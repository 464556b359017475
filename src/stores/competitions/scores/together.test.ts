import {
  CompetitionDrawFormatType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
} from 'contract';
import { timeout } from '~/common/utilities';
import { eventually } from '../../../../test/app';
import { enterTeams, held, organise } from '../../../../test/deviceCompetitions';
import { type Device, openDevice } from '../../../../test/devices';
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
  for (const device of devices()) await device.close();
  await server.stop();
});

/** Live updates arrive late, though in order. */
function delayNews({ states }: Device, milliseconds: number): void {
  const gateway = states.app.mqttGateway as unknown as { receive(text: string): Promise<void> };
  const receive = gateway.receive.bind(gateway);
  gateway.receive = async (text) => {
    await timeout(milliseconds);
    await receive(text);
  };
}

/** Makes the device's user a referee, who can score alongside the organiser. */
async function makeReferee(id: string, device: Device): Promise<void> {
  const { Approved } = CompetitionParticipantStatus;
  const { Spectator } = CompetitionParticipantRole;
  await device.services.competitions.competition.loadCompetitionById(id);
  await device.services.competitions.participant.addParticipant(id, 1, device.userId, Approved, Spectator);
  await eventually(() => held(hana, id).getParticipantOfUser(device.userId));
  const entry = held(hana, id).getParticipantOfUser(device.userId)!;
  Object.assign(entry, { isReferee: true, status: Approved });
  await hana.services.competitions.participant.onUpdateParticipant(id, entry);
}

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
  set[side] = (set[side] ?? 0) + 1;
  device.services.competitions.score.updateScore(set.id, set);
}

test('two people score one match, and no point is lost', async () => {
  const id = await organise(hana, { drawFormat: CompetitionDrawFormatType.SingleRoundRobin });
  await enterTeams(hana, id, ['Rackets', 'Strings']);
  await makeReferee(id, kim);
  await hana.services.competitions.competition.updateCompetitionStatus(CompetitionStatus.Started, id);
  await Promise.all(
    [kim, bo].map(({ services }) => services.competitions.competition.loadCompetitionById(id)),
  );
  await Promise.all([open(hana, id), open(kim, id)]);
  for (const [index, device] of devices().entries()) delayNews(device, [1300, 700, 200][index]!);

  const count = async (device: Device, side: 'team1Score' | 'team2Score', points: number) => {
    for (let point = 1; point <= points; point += 1) {
      const before = setOf(device, id)[side] ?? 0;
      expect(before).toBe(point - 1);
      tap(device, id, side);
      // Every few points there is a longer rally, so that some are sent between the taps.
      await timeout(point % 4 ? 200 : 700);
    }
  };
  const middle = timeout(2500).then(() =>
    server.dev('PUT', 'faults', [
      { method: 'PUT', path: `/competitions/scores/${setOf(hana, id).id}`, status: 503 },
    ]),
  );
  await Promise.all([count(hana, 'team1Score', 21), count(kim, 'team2Score', 17), middle]);
  expect(scoreOf(hana, id)[0]).toBe(21);
  await eventually(() => devices().every((device) => scoreOf(device, id).join() === '21,17'));

  await Promise.all(
    devices().map(({ services }) => services.competitions.competition.loadCompetitionById(id)),
  );
  const { body } = await bo.services.competitions.score.api.getScore(setOf(bo, id).id);
  expect([body[0]!.team1_score, body[0]!.team2_score]).toEqual([21, 17]);
  for (const device of devices()) expect(scoreOf(device, id)).toEqual([21, 17]);
  expect(devices().flatMap(({ shownMessages }) => shownMessages)).toEqual([]);
});
