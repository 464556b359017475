/*
 * Decides which panes a competition offers, in what order and under which titles, and who may see
 * its draw. The props that the panes share are declared here as well.
 */
import { CompetitionStage, CompetitionStatus } from 'contract';
import i18n from '~/common/i18n';
import { type Competition, CompetitionDrawFormat } from '~/stores/competitions';
import { stageTitle } from './titles';

export type PaneKey = 'format' | 'list' | 'standings' | 'bracket' | 'playoffs' | 'consolation';

export interface MatchesPaneProps {
  competition: Competition;
  isRefreshing: boolean;
  onRefresh: () => void;
}

export function panesOf({ confirmedTeams, consolationBracket, drawFormatData }: Competition): PaneKey[] {
  const panes: PaneKey[] = ['format', 'list'];
  // With fewer than two teams there is nothing to rank or to draw, so even a consolation bracket
  // that is switched on adds no pane.
  if (confirmedTeams.length < 2) return panes;
  const { RoundRobin, Elimination, PoolPlay } = CompetitionDrawFormat;
  if (drawFormatData.value === RoundRobin) panes.push('standings');
  if (drawFormatData.value === Elimination) panes.push('bracket');
  // The bracket of pool play has the key 'playoffs', while 'bracket' stands for an elimination.
  if (drawFormatData.value === PoolPlay) panes.push('standings', 'playoffs');
  if (consolationBracket) panes.push('consolation');
  return panes;
}

/**
 * The two stage panes take their names from stageTitle, as the list sections do. The other keys
 * are looked up under 'matches', so a new one needs a text there.
 */
export function paneTitle(competition: Competition, pane: PaneKey): string {
  if (pane === 'playoffs') return stageTitle(competition, CompetitionStage.Playoff);
  if (pane === 'consolation') return stageTitle(competition, CompetitionStage.Consolation);
  return i18n.s(`matches:${pane}`);
}

export const isOpenOrStarted = ({ status }: Competition) =>
  status === CompetitionStatus.Open || status === CompetitionStatus.Started;

/** Before the start, only organisers see the draw unless they reveal it. */
export const maySeeDraw = (competition: Competition) => competition.isUserAdmin || competition.isDrawOpen;
