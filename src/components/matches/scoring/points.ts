/*
 * Turns steps and typed text into points. `addPoints` goes through `setPoints`, which changes the
 * set first and then hands it to the score service, while `promptForPoints` just gives the parsed
 * number to its caller.
 */
import type { Sport } from 'contract';
import { runInAction } from 'mobx';
import { sportText } from '~/common/i18n';
import stores from '~/stores';
import type { ScoreSet } from '~/stores/competitions/scores/ScoreEntry';

export type ScoreField = 'team1Score' | 'team2Score';

/** Scores are whole and never negative. Anything that is not a number counts as 0. */
export function parsePoints(typed: string): number {
  const value = Math.trunc(Number(typed.replace(',', '.')));
  return Number.isSafeInteger(value) && value > 0 ? value : 0;
}

/** An optimistic update; the score service debounces and retries the request. */
export function setPoints(score: ScoreSet, field: ScoreField, points: number): void {
  runInAction(() => {
    // The other side becomes 0 if it was unset: entering 3 for team 1 first gives 3 and 0.
    score[field] = points;
    score.team1Score ??= 0;
    score.team2Score ??= 0;
  });
  stores.services.competitions.score.updateScore(score.id, score);
}

export function addPoints(score: ScoreSet, field: ScoreField, delta: number): void {
  const points = (score[field] ?? 0) + delta;
  // A step below zero is dropped, not clamped: from 1, a delta of -2 leaves 1.
  if (points >= 0) setPoints(score, field, points);
}

export function promptForPoints(
  sport: Sport | undefined,
  current: number,
  onEnter: (points: number) => void,
): void {
  stores.services.app.ui.ask({
    title: sportText(sport, 'matches:input_score'),
    numeric: true,
    value: current ? String(current) : '',
    onAnswer: (typed) => onEnter(parsePoints(typed)),
  });
}
