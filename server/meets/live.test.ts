/** @jest-environment node */
import { connect, type MqttClient } from 'mqtt';
import {
  GroupUserStatus,
  MeetParticipantStatus,
  MeetPrivacy,
  type LiveMessage,
} from '../../contract/index.ts';
import { communityTopic, userTopic } from '../core/broker.ts';
import { settings } from '../core/settings.ts';
import { clubs, setStatus } from '../groups/index.ts';
import { startServer, type Client } from '../testing.ts';
import { answer, newMeet } from './testing.ts';

const [SAIGON, LOS_ANGELES] = [1, 4];
const open: MqttClient[] = [];
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(async () => {
  await Promise.all(open.map((client) => client.endAsync(true)));
  await server.close();
});

async function phone({ id, token }: Client, community: number): Promise<string[]> {
  const client = connect(`${server.url.replace('http', 'ws')}/live`, {
    username: `${settings.mqttUser}:${id}`,
    password: `${settings.mqttPassword}:${token}`,
    clientId: `${id}-phone`,
    protocolVersion: 4,
  });
  open.push(client);
  const heard: string[] = [];
  client.on('message', (_topic, payload) => {
    const { type } = JSON.parse(String(payload)) as LiveMessage;
    if (type.endsWith('_meet')) heard.push(type);
  });
  await client.subscribeAsync([userTopic(id), communityTopic(community)], { qos: 1 });
  return heard;
}

test('a town hears what changes its lists; everything else only those concerned and who has the page open', async () => {
  const host = server.newPerson('Host');
  const [neighbour, abroad, player] = [
    server.newPerson('Neighbour'),
    server.newPerson('Abroad', {}, LOS_ANGELES),
    server.newPerson('Player', {}, LOS_ANGELES),
  ];
  const inTown = await phone(neighbour, SAIGON);
  const [viewing, playing] = [await phone(abroad, LOS_ANGELES), await phone(player, LOS_ANGELES)];
  /** What each has heard since. */
  const heard = async () => {
    await new Promise((resolve) => setTimeout(resolve, 450));
    return [inTown, viewing, playing].map((messages) => messages.splice(0).join());
  };

  const meet = await newMeet(host, { num_players: 1 });
  expect(await heard()).toEqual(['load_meet', '', '']);
  await abroad.get(`/meets/${meet.id}`);
  const { id } = await answer(player, meet.id, MeetParticipantStatus.Approved);
  expect(await heard()).toEqual(['load_meet', 'load_meet', 'load_meet']);
  await host.put(`/meets/${meet.id}/participants/${id}`, { tags: ['paid'] });
  expect(await heard()).toEqual(['', 'load_meet', 'load_meet']);
  await host.del(`/meets/${meet.id}`);
  expect(await heard()).toEqual(['delete_meet', 'delete_meet', 'delete_meet']);

  const { id: groupId } = (
    await host.post('/groups', { name: 'Tuesdays', type: 1, community_id: SAIGON, sport_id: 2 })
  ).body;
  setStatus(clubs.get(groupId)!, player.id, GroupUserStatus.Member, null);
  const groups = [{ groupId, groupTagIds: [] }];
  const closed = await newMeet(host, { privacy: MeetPrivacy.Private, groups });
  expect(await heard()).toEqual(['', '', 'load_meet']);
  await host.put(`/meets/${closed.id}`, { groups: [] });
  expect(await heard()).toEqual(['', '', 'load_meet']);
});
