/*
 * Shows a bottom sheet with the heading, the sides and the player stats of one match. A summary
 * passed in the route is shown at once and only its stats are loaded; otherwise a loader fetches
 * the summary by match id and starts the stats load itself. The stats arrive on their own in an
 * observable index, so the sheet is first drawn without them and fills in later.
 */
import { CompetitionStatsSummaryFormat } from 'contract';
import { observableRef } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Loader } from '~/common/loading';
import { LoaderPane } from '~/components/loading';
import { DUPRMatchStatus } from '~/components/matches/DUPRMatchStatus';
import { indexStats, type StatIndex } from '~/components/matches/scoring/stats/statValues';
import { Colors, scale, verticalScale } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { NavigationPushTypes } from '~/stores/navigation';
import type { MatchSummary } from '~/stores/statistics';
import { MatchSummaryOverlayPlayer } from './MatchSummaryOverlayPlayer';
import { SummaryHeading } from './SummaryHeading';
import { isSingles, SummarySides } from './SummarySides';

/** Sums up one played match. Opened by its URL, it has no `summary` yet and loads it. */
export default class MatchSummaryDetailOverlay extends BaseBottomSheet<{
  matchId: string;
  summary?: MatchSummary;
}> {
  /**
   * Replaced as a whole, since only a new reference is observed; adding entries to this map would
   * not redraw the sheet.
   */
  @observableRef private accessor stats: StatIndex = new Map();

  private readonly summary = new Loader<MatchSummary>({
    load: async () => {
      const response = await this.stores.services.statistics.getMatchSummaries([this.route.data.matchId]);
      // The request takes a list of ids, here a list of one, so the first model is the match. It
      // is put on the response as the single model that the loader is typed for, and the list is
      // cleared.
      const model = response.models?.[0];
      // Not awaited, so the summary can appear while the stats are still loading.
      if (model) void this.loadStats(model);
      return Object.assign(response, { model, models: undefined });
    },
  });

  override async init() {
    const { summary } = this.route.data;
    await (summary ? this.loadStats(summary) : this.summary.load());
  }

  private async loadStats({ id: matchId, competitionId, sport }: MatchSummary) {
    // The query needs a competition id. Without one, or without models in the response, the index
    // stays empty and the players show no stats.
    if (!competitionId) return;
    const query = { matchId, competitionId, format: CompetitionStatsSummaryFormat.JSON };
    const { models } = await this.stores.services.competitions.stat.loadStatsSummary(query);
    if (models) this.stats = indexStats(sport, models);
  }

  private readonly onContextPress = async ({ meetId, competitionId }: MatchSummary) => {
    const { navigation } = this.stores.services;
    const { ADDITION } = NavigationPushTypes;
    // The sheet is closed before the next page is opened. If a match has both ids, the meet wins;
    // if it has neither, the tap just closes the sheet.
    await this.close();
    if (meetId) await navigation.post(`/overlays/meet-detail/${meetId}`, undefined, undefined, ADDITION);
    else if (competitionId)
      await navigation.post(
        `/overlays/competitions/competition-detail/${competitionId}`,
        undefined,
        undefined,
        ADDITION,
      );
  };

  override template() {
    // The loader's value counts only when the route brought no summary. While neither is there,
    // the sheet takes the taller 70% height, and singles later reduce it to 50%.
    const summary = this.route.data.summary ?? this.summary.value;
    return (
      <BottomSheetUI
        scrollable
        hasHandle
        snapPoints={[summary && isSingles(summary) ? '50%' : '70%']}
        onClose={this.close}
      >
        {summary ? this.renderSummary(summary) : <LoaderPane loader={this.summary}>{() => null}</LoaderPane>}
      </BottomSheetUI>
    );
  }

  private renderSummary(summary: MatchSummary) {
    // A missing team still gives an empty column, which keeps the other team on its own half.
    const column = (pos: 'left' | 'right') => (
      <View style={styles.column}>
        {(pos === 'left' ? summary.team1 : summary.team2)?.players.map((player, index) => (
          <MatchSummaryOverlayPlayer
            key={index}
            player={player}
            pos={pos}
            sport={summary.sport}
            stats={this.stats}
          />
        ))}
      </View>
    );
    // Singles need no columns below, because SummarySides already shows each lone player with
    // stats.
    return (
      <View style={styles.content}>
        <SummaryHeading summary={summary} onPress={() => this.onContextPress(summary)} />
        <DUPRMatchStatus match={summary} timezone={summary.community?.timezone} style={styles.dupr} />
        <SummarySides summary={summary} stats={this.stats} />
        {!isSingles(summary) && (
          <View style={styles.players}>
            {column('left')}
            {column('right')}
          </View>
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  content: { gap: verticalScale(12), paddingHorizontal: scale(16), paddingBottom: verticalScale(32) },
  dupr: { padding: scale(10), borderRadius: scale(12), backgroundColor: Colors.LIGHTBLUE },
  players: {
    flexDirection: 'row',
    gap: scale(12),
    paddingTop: verticalScale(12),
    borderTopWidth: 1,
    borderTopColor: Colors.LIGHTERGRAY,
  },
  column: { flex: 1, gap: verticalScale(10) },
});
