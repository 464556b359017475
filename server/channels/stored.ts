import { ChannelType, type ChannelMessageRecord, type ChannelRecord, type Id } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { collection, type Frozen } from '../core/data/db.ts';

interface ChannelDocument extends Omit<ChannelRecord, 'user' | 'users' | 'messages' | 'last_message'> {
  /** For a direct chat: all member ids, ascending, as the key to look it up by. */
  reference_id: string;
  /** Users who would be members automatically, but left or were removed. */
  kept_out: Id[];
  /** Pictures sent in this chat, oldest first. */
  pictures: string[];
}

interface MessageDocument extends Omit<ChannelMessageRecord, 'message_id'> {
  id: string;
  channel_id: string;
}

export type Channel = Frozen<ChannelDocument>;
export type Message = Frozen<MessageDocument>;

export const channels = collection<ChannelDocument>('channels', {
  indexes: [['type', 'reference_id', 'reference2_id'], 'reference_id'],
});
export const messages = collection<MessageDocument>('channel_messages', {
  indexes: [['channel_id', 'created_at']],
});

export const isDirect = (channel: Pick<Channel, 'type'>): boolean => channel.type === ChannelType.None;

/** The `reference_id` of the direct chat with these members. */
export const directReference = (people: Iterable<Id>): string =>
  [...new Set(people)].toSorted((a, b) => a - b).join();

export const peopleIn = (reference: string): Id[] => reference.split(',').map(Number);

/** Creates a chat without members or messages. */
export const newChannel = (
  channel: Pick<Channel, 'id' | 'type' | 'reference_id' | 'reference2_id' | 'name'>,
): Channel =>
  channels.add({
    ...channel,
    created_at: clock.now(),
    updated_at: clock.nowMs(),
    archived_at: null,
    last_highlight_at: 0,
    kept_out: [],
    pictures: [],
  });
