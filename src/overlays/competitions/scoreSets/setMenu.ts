/*
 * Builds the list of actions for the set that is open in the editor. Each option is included or
 * left out by the state of the model at the time of the call, so the menu has to be built anew to
 * follow a change. The actions hand over to the helpers for sets and line-ups, except for the
 * tiebreaker, which is switched here.
 */
import { CompetitionScoreType } from 'contract';
import { Colors } from '~/common/colors';
import i18n, { sportText } from '~/common/i18n';
import type { ActionSheetOption } from '~/components/ui';
import stores from '~/stores';
import type { CompetitionScore } from '~/stores/competitions';
import { askToClearLineUps, hasLineUps, openLineUps } from '../lineUp/lineUps';
import { askToRemoveSet, isTiebreaker, promptSetName } from './sets';
import type { UpsertScoreModel } from './UpsertScoreModel';

const DANGER = { textColor: Colors.RED, iconColor: Colors.RED };

function toggleTiebreaker(set: CompetitionScore): void {
  const { Standard, Tiebreaker } = CompetitionScoreType;
  // Set before the call below, which sends the set itself and so must find the new type on it.
  set.scoreType = isTiebreaker(set) ? Standard : Tiebreaker;
  stores.services.competitions.score.updateScore(set.id, set);
}

/** The organisers' options for the open set. In a finalised match the server accepts only line-ups. */
export function setMenu(model: UpsertScoreModel, onRemoved: () => void): ActionSheetOption[] {
  const { competition, set, isOrganizer, isCompleted } = model;
  const match = set?.match;
  // Without a loaded match, or for anyone but an organiser, the menu is empty.
  if (!competition || !match || !isOrganizer) return [];
  const options: (ActionSheetOption | false)[] = [
    hasLineUps(competition) && {
      icon: 'ico-people',
      text: i18n.s('matches:assign_players'),
      action: () => openLineUps(match),
    },
    !isCompleted && {
      icon: 'ico-pen',
      text: sportText(competition.sport, 'matches:edit_set_name'),
      action: () => promptSetName(set),
    },
    !isCompleted && {
      icon: 'ico-swap',
      text: sportText(
        competition.sport,
        isTiebreaker(set) ? 'matches:unmark_tiebreaker' : 'matches:mark_tiebreaker',
      ),
      action: () => toggleTiebreaker(set),
    },
    set.participants.length > 0 && {
      ...DANGER,
      icon: 'ico-reset',
      text: i18n.s('matches:clear_all_assignment'),
      // Passes a list of one, so only this set is cleared and not the whole match.
      action: () =>
        askToClearLineUps([set], sportText(competition.sport, 'matches:clear_set_assignment_alert')),
    },
    !isCompleted && {
      ...DANGER,
      icon: 'ico-trash',
      text: sportText(competition.sport, 'matches:remove_set'),
      // Once the user confirms, onRemoved runs before the delete request is sent, so the caller
      // can react while the set still exists.
      action: () =>
        askToRemoveSet(set, {
          body: sportText(competition.sport, 'matches:delete_score_set_prompt_with_scores'),
          onConfirm: onRemoved,
        }),
    },
  ];
  // Drops the options whose condition failed and keeps the order of the rest.
  return options.filter((option) => option !== false);
}
