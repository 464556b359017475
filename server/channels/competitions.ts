import { COMPETITION_CHANNELS, type Uuid } from '../../contract/index.ts';
import { hook } from '../core/events.ts';
import { deleteChat, saveChat, type ChatOf, type ChatPeople } from './linkedChats.ts';
import { channels, type Channel } from './stored.ts';

type CompetitionChat = ChatOf & { id: Uuid };

/** Implemented by competitions: the chat's name and members, or null if it shouldn't exist. */
export const competitionChat = hook<[chat: CompetitionChat], { name: string; people: ChatPeople } | null>(
  () => null,
);

/** Competition chats are created lazily, on first request. */
export function openCompetitionChat(chat: CompetitionChat): Channel | null {
  const wanted = competitionChat(chat);
  return wanted && saveChat(chat, wanted.name, wanted.people);
}

const chatsOf = (competitionId: Uuid): CompetitionChat[] =>
  channels
    .where({ reference_id: competitionId })
    .filter(({ type }) => COMPETITION_CHANNELS.includes(type))
    .map(({ type, reference2_id }) => ({ type, id: competitionId, team: reference2_id }));

/** Call when a competition's participants, teams or name have changed. */
export function followCompetition(competitionId: Uuid): void {
  for (const chat of chatsOf(competitionId)) if (!openCompetitionChat(chat)) deleteChat(chat);
}

export function forgetCompetition(competitionId: Uuid): void {
  for (const chat of chatsOf(competitionId)) deleteChat(chat);
}
