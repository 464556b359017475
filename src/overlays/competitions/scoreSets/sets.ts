import { CompetitionScoreType, MAX_LENGTH, MOST_SETS } from 'contract';
import type { APIResponse } from '~/common/http';
import i18n, { sportText } from '~/common/i18n';
import { generateUUID } from '~/common/utilities';
import stores from '~/stores';
import { type CompetitionMatch, CompetitionScore } from '~/stores/competitions';

const { Standard, Tiebreaker } = CompetitionScoreType;

export const isTiebreaker = (set: CompetitionScore) => set.scoreType === Tiebreaker;

/** Oldest first, with tiebreakers last. */
export const setsInOrder = ({ scores }: CompetitionMatch) =>
  scores.toSorted((a, b) => Number(isTiebreaker(a)) - Number(isTiebreaker(b)) || a.createdAt - b.createdAt);

export const setName = (set: CompetitionScore) => set.label || set.defaultLabel;

export const canAddSet = ({ scores }: CompetitionMatch) => scores.length < MOST_SETS;

/** The id of the set that is being added, by match. */
const addedIds = new WeakMap<CompetitionMatch, string>();

/** What `addSet` adds. Where a match has one score, only a tiebreaker can follow it. */
export function nextSet({ reference, scores }: CompetitionMatch) {
  const sport = reference?.sport;
  if (sport?.sets_term !== 'SCORE') return { type: Standard, label: sportText(sport, 'matches:add_set') };
  if (!scores.length) return { type: Standard, label: i18n.s('matches:add_score') };
  return { type: Tiebreaker, label: sportText(sport, 'matches:add_set') };
}

/**
 * Adds a set without points. When a response is lost, the next attempt sends the same id, unless a reload has brought
 * that set in the meantime.
 */
export async function addSet(match: CompetitionMatch): Promise<APIResponse> {
  const lostId = addedIds.get(match);
  const isNew = !lostId || match.scores.some((set) => set.id === lostId);
  const id = isNew ? generateUUID() : lostId;
  addedIds.set(match, id);
  const draft = new CompetitionScore(stores.states, {
    id,
    match_id: match.id,
    score_type: nextSet(match).type,
  });
  const { score } = stores.services.competitions;
  const response = await score.createScore(draft, match.id, null, match.competitionId);
  if (response.isSuccess) addedIds.delete(match);
  return response;
}

/** Optimistic. An empty name brings back the default one. */
export async function renameSet(set: CompetitionScore, name: string): Promise<APIResponse> {
  const previous = set.label;
  const label = name.trim();
  set.label = label || null;
  const change = new CompetitionScore(stores.states, { label });
  const response = await stores.services.competitions.score._updateScore(set.id, change);
  if (!response.isSuccess) set.label = previous;
  return response;
}

export function promptSetName(set: CompetitionScore): void {
  stores.services.app.ui.ask({
    title: sportText(set.match?.reference?.sport, 'matches:edit_set_name'),
    maxLength: MAX_LENGTH.label,
    value: set.label ?? '',
    yes: i18n.s('common:save'),
    onAnswer: (name) => renameSet(set, name),
  });
}

interface RemovalOptions {
  /** Replaces the default question. */
  body?: string;
  /** Runs before the request is sent. */
  onConfirm?: () => unknown;
}

export function askToRemoveSet(set: CompetitionScore, { body, onConfirm }: RemovalOptions = {}): void {
  const { app, competitions } = stores.services;
  app.ui.confirm({
    title: body ?? sportText(set.match?.reference?.sport, 'matches:delete_score_set_prompt'),
    async onConfirm() {
      app.ui.toggleLoader(true, sportText(set.match?.reference?.sport, 'matches:deleting_set'));
      onConfirm?.();
      await competitions.score.deleteScore(set.id, null, set.match?.competitionId, set.matchId);
      app.ui.toggleLoader(false);
    },
  });
}
