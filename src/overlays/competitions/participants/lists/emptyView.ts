import { opensInText } from '~/components/competitions/status';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { mayJoinAsPlayer } from '../../detail/joining';
import { text } from '../../participantSheets/texts';
import { isManaging } from '../people';
import type { ListKey } from './rows';

export interface EmptyView {
  /** Missing for a user who may not play. */
  picture?: 'joinTeam' | 'freeAgent' | 'spectator' | 'inbox';
  /** Missing where the note about ineligibility shows instead. */
  text?: string;
  buttons?: 'findOrCreateTeam' | 'invite';
}

function usualView(competition: Competition, list: ListKey, now: number): EmptyView | undefined {
  const entries = competition.isSinglePlayer ? 'players' : 'teams';
  const invite = isManaging(competition) ? 'invite' : undefined;
  switch (list) {
    case 'your_team':
      if (competition.userParticipant?.isEligible === false) return {};
      return {
        picture: 'joinTeam',
        text: text('you_have_not_joined_teams'),
        buttons: mayJoinAsPlayer(competition, now) ? 'findOrCreateTeam' : undefined,
      };
    case 'confirmed':
      return {
        picture: 'joinTeam',
        text: text(`confirmed_${entries}_empty_text${competition.isUserAdmin ? '' : '_for_non_admin'}`),
      };
    case 'pending':
      return { picture: 'joinTeam', text: text(`pending_${entries}_empty_text`) };
    case 'free_agent':
      return { picture: 'freeAgent', text: text('free_agent_empty_text'), buttons: invite };
    case 'spectator':
      return { picture: 'spectator', text: text('spectator_empty_text') };
    case 'invited':
      return { picture: 'inbox', text: text('invite_empty_text'), buttons: invite };
    default:
      return undefined;
  }
}

/** What an empty list shows. Until an hour before registration opens, its text says when that is. */
export function emptyView(competition: Competition, list: ListKey, now: number): EmptyView | undefined {
  const view = usualView(competition, list, now);
  const left = competition.registrationStart - now;
  return view && left >= 3600 ? { ...view, text: opensInText(left) } : view;
}

/** Opens a chat with the organisers, leaving out blocks in either direction. */
export function contactAdmins({ admins }: Competition): void {
  const { blockedByUserIds, blockedUserIds, userId } = stores.states.user;
  const excluded = new Set([null, userId, ...blockedByUserIds, ...blockedUserIds]);
  const ids = admins
    .filter((admin) => admin.isUser && !excluded.has(admin.referenceId))
    .map((admin) => admin.referenceId);
  if (ids.length)
    void stores.services.navigation.post(`/overlays/chats/by-participants/${[userId, ...ids].join(',')}`);
  else stores.services.app.ui.prompt({ title: text('cant_chat_to_admin') });
}
