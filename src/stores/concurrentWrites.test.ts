import { MeetParticipantStatus, MeetParticipantTag, MeetParticipantType } from 'contract';
import { isDeepStrictEqual } from 'node:util';
import { eventually } from '../../test/app';
import { type Device, openDevice } from '../../test/devices';
import { type BackEnd, startBackEnd } from '../../test/server';

let server: BackEnd;
let ana: Device;
/** Ana's second device. */
let laptop: Device;
let bo: Device;

beforeAll(async () => {
  server = await startBackEnd();
  const player = await server.newPlayer();
  [ana, laptop, bo] = [
    await openDevice(server, player),
    await openDevice(server, player),
    await openDevice(server),
  ];
});
afterAll(async () => {
  for (const device of [ana, laptop, bo]) await device.close();
  await server.stop();
});

interface ConcurrentWrite {
  /** Ana's request, which is sent first and arrives last. */
  late: () => Promise<unknown>;
  /** What Bo, or Ana on her laptop, changes beside it. */
  meanwhile: () => Promise<unknown>;
  /** What all devices show in the end, and how to read it from one. */
  shown: (device: Device) => unknown;
  result: unknown;
  /** What Ana reads, such as that her change was refused. */
  messages?: string[];
}

/** A meet of both hosts, which every device has open, with a reserved spot. */
async function hostMeet() {
  const { meets } = ana.services;
  const draft = meets.generateNewMeet();
  draft.startDateTime = Math.floor(Date.now() / 1000) + 48 * 3600;
  const { id } = (await meets.meet.saveMeet(draft)).body;
  const status = MeetParticipantStatus.Spectator;
  const host = { refType: MeetParticipantType.User, refId: bo.userId, status, isHost: true };
  await meets.participant.addParticipant({ meetId: id, ...host });
  await meets.participant.addParticipant({
    meetId: id,
    refType: MeetParticipantType.Reserved,
    status: MeetParticipantStatus.Approved,
    externalRef: { name: 'Chi' },
  });
  for (const { services } of [laptop, bo]) await services.meets.loadMeetById(id);
  const spotIn = ({ states }: Device) =>
    states.meets.getByMeetId(id)!.participants.find(({ externalReference }) => externalReference)!;
  return { id, spotIn };
}

const writes: Record<string, () => Promise<ConcurrentWrite>> = {
  async 'marks of a participant'() {
    const { id, spotIn } = await hostMeet();
    const mark = (device: Device, tag: MeetParticipantTag) => {
      const { id: spot, tags } = spotIn(device);
      return device.services.meets.participant.updateParticipant(id, { id: spot, tags: [...tags, tag] });
    };
    return {
      late: () => mark(ana, MeetParticipantTag.Paid),
      meanwhile: () => mark(bo, MeetParticipantTag.CheckedIn),
      shown: (device) => spotIn(device).tags.toSorted(),
      result: [MeetParticipantTag.CheckedIn, MeetParticipantTag.Paid],
    };
  },
};

test.each(Object.entries(writes))('%s: a late request keeps what others have changed', async (_, prepare) => {
  const { late, meanwhile, shown, result, messages = [] } = await prepare();
  ana.shownMessages.length = 0;
  const hanging: (() => void)[] = [];
  ana.networkFaults = async (send, { method }) => {
    if (method !== 'GET') await new Promise<void>((arrive) => hanging.push(arrive));
    return send();
  };
  const sent = late();
  await eventually(() => hanging.length);
  await meanwhile();
  ana.networkFaults = (send) => send();
  for (const arrive of hanging) arrive();
  await sent;
  for (const device of [ana, laptop, bo]) {
    await eventually(() => isDeepStrictEqual(shown(device), result)).catch(() => {});
    expect(shown(device)).toEqual(result);
  }
  expect(ana.shownMessages).toEqual(messages);
});
