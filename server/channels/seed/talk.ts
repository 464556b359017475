import { randomUUID } from 'node:crypto';
import type { ChannelAttachmentRecord, ChannelRecord, ChannelType, Id } from '../../../contract/index.ts';
import type { Person, World } from '../../world/World.ts';

export interface Line {
  by: Person;
  text?: string;
  /** Made when it is said. */
  shows?: (channelId: string) => ChannelAttachmentRecord;
  /** Answers the line that was said so many lines before. */
  answers?: number;
}

/** Messages of a chat, each so many seconds after the one before. */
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
      });
      world.remember(`line ${turn} of ${name}`, message_id);
    });
}

/** Opens the chat of a club, a meet or the like, and remembers it under this name. */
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

/** The first of these people brings the others together. */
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
