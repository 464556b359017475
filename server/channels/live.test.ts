/** @jest-environment node */
import { randomUUID } from 'node:crypto';
import { ChannelType } from '../../contract/index.ts';
import { startServer } from '../testing.ts';

test("the user's other devices hear what was read and written, and load no chat for it", async () => {
  const server = await startServer();
  const [ana, ben, cam] = ['Ana', 'Ben', 'Cam'].map((name) => server.newPerson(name));
  const chats: string[] = [];
  for (const writer of [ana!, cam!]) {
    const chat = { id: randomUUID(), type: ChannelType.None, users: [{ user_id: ben!.id }] };
    chats.push((await writer.post('/channels', chat)).body.id);
    await writer.post(`/channels/${chats.at(-1)}/messages`, { content: 'Are you in?' });
  }
  const heard = await server.heardBy(ben!);
  const news = async () => (await server.takeHeard(heard))[0];
  await news();
  await ben!.post('/channels/mark_read');
  const read = { channel_ids: expect.arrayContaining(chats), last_seen: expect.any(Number) };
  expect(await news()).toMatchObject([{ type: 'read_channels', payload: read }]);
  await ben!.post(`/channels/${chats[0]}/messages`, { content: 'Yes' });
  expect(await news()).toMatchObject([{ type: 'channel_message', payload: { content: 'Yes' } }]);
  await server.close();
});
