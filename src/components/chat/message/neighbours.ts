import { ChannelMessageType, ChannelType } from 'contract';
import i18n from '~/common/i18n';
import { clock, getMoment } from '~/common/time';
import { capitalize } from '~/common/utilities';
import type { Channel, ChannelMessage } from '~/stores/channels';

type Neighbour = ChannelMessage | undefined;

/** After a pause this long, the earlier message shows its time. */
const PAUSE = 30 * 60_000;

const { Gate, User } = ChannelMessageType;

/** True for consecutive messages by the same author. */
export const areOneRun = (message: ChannelMessage, other: Neighbour): boolean =>
  message.typeId === User && other?.typeId === User && other.userId === message.userId;

/** The message above, past the lines on who came and went: those carry no date. */
export function datedAbove(messages: readonly ChannelMessage[], index: number): Neighbour {
  let place = index + 1;
  while (messages[place]?.typeId === Gate) place += 1;
  return messages[place];
}

/** The date label above the first message of a day; null for the others. */
export function newDay({ typeId, createdAt }: ChannelMessage, older: Neighbour): string | null {
  if (typeId === Gate) return null;
  const time = getMoment(createdAt);
  if (older && time.isSame(older.createdAt, 'day')) return null;
  return clock.follow(() => {
    const now = getMoment();
    if (time.isSame(now, 'day')) return i18n.s('datetime:today');
    if (time.isSame(now.subtract(1, 'day'), 'day')) return i18n.s('datetime:yesterday');
    const isThisYear = time.year() === now.year();
    return capitalize(time.format(i18n.s(isThisYear ? 'datetime:day_format' : 'datetime:full_day_format')));
  });
}

/** The author's name above a run of messages. Chats of two show none. */
export function authorAbove(
  { type, players }: Channel,
  message: ChannelMessage,
  older: Neighbour,
  viewerId: number | null,
): string | null {
  if (message.typeId !== User || message.userId === viewerId || older?.userId === message.userId) return null;
  if (type === ChannelType.None && players.length === 1) return null;
  // The label keeps its place until the name is known.
  return message.user?.hasName === false ? '\u00a0' : (message.user?.name ?? null);
}

/** True for the last message before another author's, or before a pause. */
export const showsTime = ({ userId, createdAt }: ChannelMessage, newer: Neighbour): boolean =>
  !newer || newer.userId !== userId || Math.abs(newer.createdAt - createdAt) > PAUSE;
