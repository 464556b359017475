import { randomUUID } from 'node:crypto';
import type { ChannelAttachmentRecord, ChannelRecord, ChannelType, Id } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import type { Person, World } from '../../world/World.ts';

export interface Line {
  by: Person;
  text?: string;
  /** Creates the attachment when the message is sent. */
  shows?: (channelId: string) => ChannelAttachmentRecord;
  /** Replies to the message this many lines earlier. */
  answers?: number;
}

/** Schedules a chat's messages, `pause` seconds apart. */
export function talk(world: World, name: string, from: number, pause: number, lines: readonly Line[]): void {
  const said: string[] = [];
  for (const [turn, { by, text, shows, answers }] of lines.entries())
    world.at(from + turn * pause, async () => {
      const channelId = world.recall<string>(`chat ${name}`);
      const message_id = randomUUID();
      said.push(message_id);
      await world.as(by).post(`/channels/${channelId}/messages`, {
        message_id,
        type_id: 1,
        content: text ?? null,
        reply_to_id: answers ? said.at(-1 - answers) : null,
        attachments: shows ? [shows(channelId)] : [],
        // Whoever answers has read the chat.
        last_seen: clock.nowMs(),
      });
      world.remember(`line ${turn} of ${name}`, message_id);
    });
}

/** Opens the chat of a club, meet or similar, and registers its id under `name`. */
export async function findChat(
  world: World,
  name: string,
  by: Person,
  type: ChannelType,
  id: Id,
): Promise<void> {
  const [chat] = await world.as(by).get<ChannelRecord[]>(`/channels/by-reference?type=${type}&ids=${id}`);
  world.remember(`chat ${name}`, chat!.id);
}

/** The first of these people creates a direct chat with the others. */
export function gather(
  world: World,
  name: string,
  at: number,
  people: readonly Person[],
  title?: string,
): void {
  world.at(at, async () => {
    const users = people.map(({ id: user_id }) => ({ user_id }));
    const wish = { id: randomUUID(), type: 1, name: title ?? null, users };
    const { id } = await world.as(people[0]!).post<{ id: string }>('/channels', wish);
    world.remember(`chat ${name}`, id);
  });
}
