/*
 * Sends the user to a match or to the page that adds one to a stage, and emits on the
 * competition's own bus channel the message that points to its confirmed teams.
 */
import type { CompetitionStage } from 'contract';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';

export function openMatch({ id }: Competition, matchId: string): void {
  void stores.services.navigation.post(`/overlays/matches/competition-match-detail/${id}/${matchId}`);
}

export function addMatch({ id }: Competition, stage: CompetitionStage): void {
  void stores.services.navigation.post(`/overlays/competitions/${id}/add-match/${stage}`);
}

export function showConfirmedTeams({ id }: Competition): void {
  const message = { key: 'navigate', tab: 'participants', subtab: 'teams_confirmed' };
  void stores.states.app.bus.emit(`competitions/${id}`, message);
}
