import { ChannelType } from '../chat.ts';
import type { Id, Uuid } from '../wire/units.ts';

const DISCUSSIONS = new Map<ChannelType, string>([
  [ChannelType.CompetitionGeneral, 'general_chat'],
  [ChannelType.CompetitionStaff, 'staff_chat'],
  [ChannelType.CompetitionTeam, 'team_chat'],
  [ChannelType.CompetitionCaptains, 'captain_chat'],
]);

/** The app's route to a chat. `reference` is the id of the meet, club or competition that it belongs to. */
export function chatRoute(id: Uuid, type: ChannelType, reference: Id | Uuid | null): string {
  if (type === ChannelType.Meet) return `/overlays/meet-detail/${reference}/chat`;
  if (type === ChannelType.Group) return `/overlays/clubs/${reference}/detail/chat`;
  const tab = DISCUSSIONS.get(type);
  if (tab) return `/overlays/competitions/competition-detail/${reference}/discussion/${tab}`;
  return `/overlays/chats/${id}`;
}
