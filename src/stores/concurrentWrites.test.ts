import {
  GroupTagVisibility,
  GroupType,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetParticipantType,
} from 'contract';
import { isDeepStrictEqual } from 'node:util';
import { generateUUID } from '~/common/utilities';
import { eventually } from '../../test/app';
import { type Device, openDevice } from '../../test/devices';
import { type BackEnd, startBackEnd } from '../../test/server';
import { type Meet, MeetGroup } from './meets';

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
async function hostMeet(settings: Partial<Meet> = {}) {
  const { meets } = ana.services;
  const draft = meets.generateNewMeet();
  Object.assign(draft, { startDateTime: Math.floor(Date.now() / 1000) + 48 * 3600, ...settings });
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
  async "a meet's club tags"() {
    const { groups } = ana.services;
    const club = groups.resetNewGroup(GroupType.Standard);
    Object.assign(club, { name: 'Net Gains', communityId: 4, sportId: 2 });
    await groups.group.saveGroup(club.id);
    const tagIds = [generateUUID(), generateUUID(), generateUUID()] as const;
    for (const [order, id] of tagIds.entries())
      await groups.groupTag.createGroupTag(club.id, id, `Team ${order}`, GroupTagVisibility.All, order);
    const link = { groupId: club.id, groupTagIds: [tagIds[0]] };
    const { id } = await hostMeet({ groups: [new MeetGroup(ana.states, link)] });
    const tagsIn = (device: Device) => device.states.meets.getByMeetId(id)!.groupTagIds;
    const add = (device: Device, tag: string) => {
      const meet = device.states.meets.getByMeetId(id)!;
      return device.services.meets.meet.saveClubTags(meet, club.id, [...tagsIn(device), tag]);
    };
    return {
      late: () => add(ana, tagIds[1]),
      meanwhile: () => add(bo, tagIds[2]),
      shown: (device) => tagsIn(device).toSorted(),
      result: tagIds.toSorted(),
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
