/*
 * Holds what one match page shows and does, with the competition and match looked up in the shared
 * stores on each read. The loader gets findMatch for its cached value and load for a fresh one.
 * Which tabs exist follows from the competition, and the header colour from the loader's match.
 * The model also owns the state of the availability sheet, so the page and the sheet's parts reach
 * it through the same object.
 */
import { CompetitionMatchStatus, CompetitionStatsSummaryFormat } from 'contract';
import { observable } from 'mobx';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Loader, type LoadResponse } from '~/common/loading';
import stores from '~/stores';
import type { Competition, CompetitionMatch } from '~/stores/competitions';
import type { MatchProps } from '../matches/card/sides';
import { AvailabilitySettingModel } from './availability/AvailabilitySettingModel';

export type MatchTab = 'details' | 'team' | 'stats' | 'match-rules';

export interface MatchViewProps extends MatchProps {
  model: CompetitionMatchDetailModel;
}

export interface MatchRouteData {
  competitionId: string;
  matchId: string;
}

export const findMatch = ({ competitionId, matchId }: MatchRouteData) =>
  stores.states.competitions.getCompetitionById(competitionId)?.matches.find(({ id }) => id === matchId);

/** The state of the match page. It keeps no copy of the competition's data. */
export class CompetitionMatchDetailModel {
  @observable accessor isSwapTeam = false;
  @observable private accessor selectedTab: MatchTab = 'details';
  readonly availability = new AvailabilitySettingModel();
  /**
   * Both callbacks read routeData only when called. Field initialisers run before the constructor
   * body, so at this point routeData is still undefined and must not be read directly.
   */
  readonly loader = new Loader({ load: () => this.load(), cached: () => findMatch(this.routeData) });
  readonly close: () => unknown;
  private readonly routeData: MatchRouteData;
  /**
   * Turns true only after a successful competition load, so a failed first attempt is repeated by
   * the next load.
   */
  private hasLoadedCompetition = false;

  constructor(routeData: MatchRouteData, close: () => unknown) {
    this.routeData = routeData;
    this.close = close;
  }

  get competition(): Competition | undefined {
    return stores.states.competitions.getCompetitionById(this.routeData.competitionId);
  }

  /**
   * Removal is tested first, so a removed match is grey even when its status is Completed. While
   * there is no match, the colour is yellow.
   */
  get headerColor(): string {
    const match = this.loader.value;
    if (match?.isRemoved) return Colors.LIGHTGRAY;
    return match?.status === CompetitionMatchStatus.Completed ? Colors.GREEN : Colors.YELLOW;
  }

  get routes(): { key: MatchTab; label: string }[] {
    const { competition } = this;
    // The third item decides whether the tab is shown. Without a competition only the details
    // remain; an empty stats list has length 0 and hides its tab.
    const tabs = [
      ['details', 'common:details', true],
      ['team', 'competitions:team', competition && !competition.isSinglePlayer],
      ['stats', 'CompetitionResultsPane:stats', competition?.sport?.stats.length],
      ['match-rules', 'matches:match_rules', competition?.rules],
    ] as const;
    return tabs.filter(([, , isShown]) => isShown).map(([key, text]) => ({ key, label: i18n.s(text) }));
  }

  /** Falls back to the details when a live update takes the selected tab away. */
  get tabActive(): MatchTab {
    return this.routes.some(({ key }) => key === this.selectedTab) ? this.selectedTab : 'details';
  }

  readonly onChangeTab = (key: MatchTab) => (this.selectedTab = key);

  readonly onSwapTeam = () => (this.isSwapTeam = !this.isSwapTeam);

  /**
   * The stats are requested next to the loader, not through it, and the two requests run side by
   * side.
   */
  readonly onRefresh = () => Promise.all([this.loader.refresh(), this.loadStats()]);

  readonly loadStats = () => {
    const { competitionId, matchId } = this.routeData;
    const format = CompetitionStatsSummaryFormat.JSON;
    return stores.services.competitions.stat.loadStatsSummary({ competitionId, matchId, format });
  };

  /** Opened from a link or from the home screen, the page has no competition yet, or only a stale one. */
  private async load(): Promise<LoadResponse<CompetitionMatch>> {
    const { competition, match } = stores.services.competitions;
    // The first load fetches the competition and then the match; later ones fetch just the match,
    // unless the competition has left the store.
    if (!this.hasLoadedCompetition || !this.competition) {
      const response = await competition.loadCompetitionById(this.routeData.competitionId);
      // Clears the model on the failed response, because a competition's response must not pass
      // for one that carries a match.
      if (!response.isSuccess) return Object.assign(response, { model: undefined });
      this.hasLoadedCompetition = true;
    }
    return match.loadMatchById(this.routeData.matchId);
  }
}
