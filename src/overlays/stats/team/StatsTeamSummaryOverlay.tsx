/*
 * Shows a stats team's totals and, below them, a table with one row per opponent. The summary is
 * loaded on init, and the table is built only from the loaded value, while the top bar is drawn at
 * once. The header and the rows share one table description, which holds the columns, the team
 * width and the scroll state, so they must be given the same object. From a row, the number of
 * matches leads to the matches against that opponent.
 */
import { Observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { safeBottomSpace } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { LoaderPane } from '~/components/loading';
import { ScrollSync, SplitHeader, SplitRow, TeamPlayers, teamSizing } from '~/components/stats';
import {
  BackButton,
  Colors,
  FlashList,
  scale,
  SPORT_ICON_MAP,
  SvgIcon,
  Text,
  TopSpace,
} from '~/components/ui';
import type { StatsTeamOpponent, StatsTeamSummary } from '~/stores/statistics';
import { TeamSummaryHeader } from './TeamSummaryHeader';

/**
 * The order must match the cells in `renderRow`, which are paired with these columns by position.
 */
const COLUMNS = [
  { textKey: 'matches:points', width: 48 },
  { textKey: 'matches:wins', width: 44 },
  { textKey: 'matches:matches', width: 56 },
  { textKey: 'matches:win_pct', width: 60 },
];

/** A stats team with its record against each team it has played. */
export default class StatsTeamSummaryOverlay extends BaseOverlay<{ statsTeamId: string }> {
  override statusBarColor = Colors.YELLOW;
  private readonly statsTeamId = Number(this.route.data.statsTeamId);
  /**
   * One instance for the whole overlay: the header and all rows receive it through `table`, which
   * is what ties their scrolling together.
   */
  private readonly sync = new ScrollSync();

  private readonly summary = new Loader({
    load: () => this.stores.services.statistics.getStatsTeamSummary(this.statsTeamId),
  });

  override async init(): Promise<void> {
    await this.summary.load();
  }

  private openHeadToHead({ statsTeamId }: StatsTeamOpponent): void {
    // The route carries only the team's id, so the sport is taken from the loaded summary. Rows
    // exist only after loading, so the value is there by the time one is tapped.
    const sportId = this.summary.value?.ranking?.sportId;
    const uri = `/overlays/stats-team-head2head/${sportId}/${this.statsTeamId}/${statsTeamId}`;
    void this.stores.services.navigation.post(uri);
  }

  override template() {
    // Read outside the loader pane, so the back button works during loading and the icon gets its
    // name once the sport is known.
    const sport = this.summary.value?.ranking?.sport;
    return (
      <View style={styles.page}>
        <View style={styles.top}>
          <TopSpace />
          <View style={styles.bar}>
            <BackButton onPress={this.close} />
            <SvgIcon name={sport && SPORT_ICON_MAP[sport.key]} size={24} />
          </View>
        </View>
        <LoaderPane loader={this.summary}>{(summary) => this.renderTable(summary)}</LoaderPane>
      </View>
    );
  }

  private renderTable(summary: StatsTeamSummary) {
    // The sizes come from this team's number of players and apply to all opponents, so the team
    // column has one width in every row.
    const { teamWidth, pictureSize } = teamSizing(summary.userIds.length);
    const table = { columns: COLUMNS, teamWidth, sync: this.sync };
    // Names get fewer lines in big teams: 8 players are limited to 3 lines, 7 players to 6.
    const renderRow = (opponent: StatsTeamOpponent) => (
      <SplitRow
        table={table}
        cells={[
          { value: opponent.calculatedPoints, isBold: true },
          { value: opponent.numWins },
          { value: opponent.numMatches, onPress: () => this.openHeadToHead(opponent) },
          { value: `${opponent.winPct}%` },
        ]}
      >
        <TeamPlayers
          players={opponent.players}
          pictureSize={pictureSize}
          nameLines={opponent.userIds.length > 7 ? 3 : 6}
        />
      </SplitRow>
    );
    // Rows are rendered by the list and not by this template, so each has its own `Observer` to
    // follow the observables that it reads.
    return (
      <FlashList
        data={summary.opponents}
        keyExtractor={({ statsTeamId }) => String(statsTeamId)}
        renderItem={({ item }) => <Observer>{() => renderRow(item)}</Observer>}
        ListHeaderComponent={
          <>
            <TeamSummaryHeader summary={summary} />
            <SplitHeader table={table}>
              <Text size={13}>
                {i18n.s('stats:num_opponents', { num: summary.ranking?.numOpponents ?? 0 })}
              </Text>
            </SplitHeader>
          </>
        }
        contentContainerStyle={styles.list}
      />
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  top: { backgroundColor: Colors.YELLOW },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: scale(4),
    paddingLeft: scale(6),
    paddingRight: scale(16),
  },
  list: { paddingBottom: safeBottomSpace + scale(24) },
});
