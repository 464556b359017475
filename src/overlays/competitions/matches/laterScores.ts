import i18n from '~/common/i18n';
import stores from '~/stores';
import type { CompetitionMatch } from '~/stores/competitions';
import { hasScore } from './card/sides';

export const haveScores = (matches: readonly CompetitionMatch[]): boolean =>
  matches.some(({ scores }) => scores.some(hasScore));

/** For a change that would wipe the scores of a later match. */
export function askToClearLaterScores(yes: string, onConfirm: () => unknown): void {
  const [title, body] = [i18n.s('matches:later_scores.title'), i18n.s('matches:later_scores.body')];
  stores.services.app.ui.confirm({ title, body, yes, onConfirm });
}
