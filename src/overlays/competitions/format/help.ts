/*
 * Opens help screens over the current one by posting their overlay paths to the navigation
 * service; void discards the result, so callers cannot wait for it.
 */
import type { Sport } from 'contract';
import stores from '~/stores';

const showFAQ = (slug: string) => void stores.services.navigation.post('/overlays/help/FAQ', { slug });

export const showFormatHelp = () => showFAQ('competitions/round_robin_generation');
export const showCalculationHelp = () => showFAQ('competitions/point_calculation');
export const showScoreValuesHelp = (sport?: Sport) =>
  void stores.services.navigation.post('/overlays/help/popups/about-match-format-score-values', { sport });
