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

export function contactAdmins({ admins }: Competition): void {
  const ids = admins.filter(({ isUser }) => isUser).map(({ referenceId }) => referenceId);
  void stores.services.players.ui.onChatOrganizers(
    ids,
    'CompetitionDetailParticipantsComponent:cant_chat_to_admin',
  );
}
