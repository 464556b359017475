/*
 * Chooses the chat's page by its type: meet, club and competition chats open inside the page of
 * what they belong to, found by `referenceId`, while other types fall through to the general chat
 * page and use the chat's own id.
 */
import { ChannelType } from 'contract';
import type { Channel } from './channel/Channel';

const DISCUSSIONS = new Map<ChannelType, string>([
  [ChannelType.CompetitionGeneral, 'general_chat'],
  [ChannelType.CompetitionStaff, 'staff_chat'],
  [ChannelType.CompetitionTeam, 'team_chat'],
  [ChannelType.CompetitionCaptains, 'captain_chat'],
]);

/** The route of the page that shows the chat. */
export function addressOf({ id, type, referenceId }: Channel): string {
  if (type === ChannelType.Meet) return `/overlays/meet-detail/${referenceId}/chat`;
  if (type === ChannelType.Group) return `/overlays/clubs/${referenceId}/detail/chat`;
  const tab = DISCUSSIONS.get(type);
  if (tab) return `/overlays/competitions/competition-detail/${referenceId}/discussion/${tab}`;
  return `/overlays/chats/${id}`;
}
