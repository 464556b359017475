/*
 * Starts the demo world once, loads Linh's inbox over HTTP as she would, and checks that the
 * seeded chats cover the kinds and states that the app can show. It depends on what the seeds
 * write, so a change to her chats there can fail it.
 */
import {
  ChannelAttachmentType,
  ChannelType,
  ChannelUserNotifications,
  ChannelUserRole,
  type ChannelRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { users } from '../core/data/users.ts';
import { openSession } from '../core/auth/sessions.ts';
import { network } from '../../test/network.ts';
import { startDemoWorld } from '../testing.ts';

let server: Awaited<ReturnType<typeof startDemoWorld>>;
beforeAll(async () => {
  server = await startDemoWorld();
});
afterAll(() => server.close());

test("Linh's inbox has every kind of chat and message", async () => {
  const linh = users.first({ email: 'linh@demo.test' })!.id;
  // Opens a session directly, without going through a sign-in.
  const headers = { Authorization: `Bearer ${openSession(linh, 'test')}` };
  const load = async (query: string): Promise<ChannelRecord[]> => {
    // The server caps lists at 50 messages for each chat, whatever is asked here. That still
    // leaves room for the 40 expected of the club's chat.
    const reply = await network.fetch(`${server.url}/api/channels?limit=200&messages_limit=60&${query}`, {
      headers,
    });
    return reply.json();
  };
  // One request returns either archived or other chats, so it takes two to see both.
  const [chats, archived] = [await load('archived=0'), await load('archived=1')];
  const all = chats.flatMap(({ messages }) => messages!);
  const has = (is: (chat: ChannelRecord) => boolean) => chats.some(is);
  const isUnread = (chat: ChannelRecord) => chat.last_highlight_at > chat.user!.last_seen;

  expect(archived).toHaveLength(1);
  // Linh's own id is left out of `reference_id`: no comma means a chat with one other person, and
  // one comma means two others.
  expect(has(({ type, reference_id }) => type === ChannelType.None && !reference_id.includes(','))).toBe(
    true,
  );
  expect(has(({ reference_id }) => reference_id.split(',').length === 2)).toBe(true);
  expect(has(({ type, messages }) => type === ChannelType.Group && messages!.length >= 40)).toBe(true);
  expect(has(({ user }) => user!.notifications === ChannelUserNotifications.None)).toBe(true);
  expect(has(({ user }) => user!.role === ChannelUserRole.Subscriber)).toBe(true);
  expect(has(({ type }) => type === ChannelType.CustomerActiveFeedback)).toBe(true);
  expect(chats.filter(isUnread).length).toBeGreaterThan(2);
  const { ExternalGif, Media, Meet, Sticker } = ChannelAttachmentType;
  const shown = all.flatMap(({ attachments }) => attachments.map(({ type_id }) => type_id));
  expect(shown).toEqual(expect.arrayContaining([ExternalGif, Media, Meet, Sticker]));
  expect(all.some(({ reply_to_id }) => reply_to_id)).toBe(true);
  expect(all.some(({ deleted_at }) => deleted_at)).toBe(true);
  // Seeded times are computed from the current time, and none may lie in the future.
  expect(Math.max(...all.map(({ created_at }) => created_at))).toBeLessThanOrEqual(clock.nowMs());
});
