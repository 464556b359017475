/*
 * Shows a ranking in a popup card, with chips to pick the timeframe and a list that loads page by
 * page. The route fixes the dimension and the reference id for the sheet's whole life; only the
 * timeframe changes. A change swaps the list for a new one and starts its load, while the rows,
 * title and column name are worked out from the sport and the route.
 */
import { type ClubRankingEntry, GroupStatisticsDimensions, GroupStatisticsTimeframe } from 'contract';
import { observable, observableRef } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { ClubSheet } from '~/components/clubs/ClubSheet';
import { rankingName, rankingStat } from '~/components/clubs/reports/summary';
import { PopupCard } from '~/components/pages';
import {
  Colors,
  EmptyState,
  Images,
  PagedListView,
  scale,
  Text,
  TransitionConfig,
  TransitionTypes,
  verticalScale,
  window,
} from '~/components/ui';
import { RankingRow } from './RankingRow';
import { TimeframeChips } from './TimeframeChips';

const { KudoRankings, StatRankings } = GroupStatisticsDimensions;
const PAGE_SIZE = 10;

interface RouteData {
  dimension: GroupStatisticsDimensions;
  timeframe: GroupStatisticsTimeframe;
  /** The kudo dimension or the stat. */
  referenceId?: string;
}

/** Ranks a club's members by activities, by one kind of kudos or by one stat. */
export default class GroupInsightsRanking extends ClubSheet<RouteData> {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);

  /**
   * The route carries the id as text, so '12' becomes 12. A missing or empty id becomes null,
   * since `Number` would turn empty text into 0, which looks like a real id.
   */
  private readonly referenceId = this.route.data.referenceId ? Number(this.route.data.referenceId) : null;
  /**
   * Must stay above `rankings`: fields are set in the order they are written, and the first list
   * is made from this value.
   */
  @observable private accessor timeframe = this.route.data.timeframe || GroupStatisticsTimeframe.AllTime;
  /** Each timeframe gets a new list, so that no row or late response of the last one shows under it. */
  @observableRef private accessor rankings = this.listFor(this.timeframe);

  private get sport() {
    return this.group?.sport;
  }

  override async init() {
    // Both loads start at once, and the sheet's init ends when both have ended.
    await Promise.all([super.init(), this.rankings.load()]);
  }

  /**
   * The timeframe is a parameter, not read from `this` in `load`, so later pages of a list keep
   * asking for the timeframe it was made for, even after another chip is chosen.
   */
  private listFor(timeframe: GroupStatisticsTimeframe) {
    const { group } = this.stores.services.groups;
    const { dimension } = this.route.data;
    return new PagedList<ClubRankingEntry>({
      load: ({ offset, limit }) =>
        group.getGroupStatisticsByDimensions(
          this.groupId,
          dimension,
          timeframe,
          offset,
          limit,
          this.referenceId,
        ),
      keyOf: ({ user_id }) => user_id,
      pageSize: PAGE_SIZE,
    });
  }

  private readonly changeTimeframe = (timeframe: GroupStatisticsTimeframe) => {
    // Pressing the chosen chip again would otherwise drop the loaded pages and fetch them anew.
    if (timeframe === this.timeframe) return;
    this.timeframe = timeframe;
    this.rankings = this.listFor(timeframe);
    // `init` loads only the first list, so each later one has to be started here. Nothing waits
    // for the result; the list's own state drives what is shown.
    void this.rankings.load();
  };

  /**
   * The index counts from 0, so the first row gets rank 1. Ties are not merged: two members with
   * the value 5 at indexes 0 and 1 get ranks 1 and 2.
   */
  private readonly renderRow = (entry: ClubRankingEntry, index: number) => (
    <RankingRow
      entry={entry}
      rank={index + 1}
      sport={this.sport}
      stat={rankingStat(this.sport, this.route.data.dimension, this.referenceId)}
    />
  );

  /**
   * Picks the title, column name and empty picture together, so the three can't disagree about the
   * dimension.
   */
  private describe() {
    const { dimension } = this.route.data;
    const name = rankingName(this.sport, dimension, this.referenceId);
    if (dimension === StatRankings)
      return {
        title: i18n.s('GroupInsightsOverlay:most_stat_ranking', { stat: name }),
        column: name,
        picture: Images.stat(),
      };
    if (dimension === KudoRankings)
      return { title: i18n.s('GroupInsightsOverlay:most_rewarded'), column: name, picture: Images.ribbon() };
    // A dimension that is neither stats nor kudos is shown as a count of activities, and `name` is
    // not used for it.
    return {
      title: i18n.s('GroupInsightsOverlay:active_members'),
      column: i18n.s('GroupInsightsOverlay:activities'),
      picture: Images.ranking(),
    };
  }

  /**
   * The column name is left out unless the list is loading or ready, so it doesn't stand above the
   * empty message. The timeframe is also the list view's key: a change mounts a new view, which
   * drops the old one's scroll position.
   */
  override template() {
    const { rankings } = this;
    const { title, column, picture } = this.describe();
    return (
      <PopupCard label={title} onClose={this.close} style={styles.card} contentStyle={styles.content}>
        <Text type="header" role="heading" style={styles.title}>
          {title}
        </Text>
        <TimeframeChips value={this.timeframe} onChange={this.changeTimeframe} />
        {(rankings.state === 'ready' || rankings.state === 'loading') && (
          <Text size={12} weight={700} color={Colors.DARKGRAY} align="right" style={styles.column}>
            {column}
          </Text>
        )}
        <PagedListView
          key={this.timeframe}
          list={rankings}
          renderItem={this.renderRow}
          empty={
            <View style={styles.empty}>
              <EmptyState picture={picture} title={i18n.s('GroupInsightsOverlay:no_ranking_data')} />
            </View>
          }
        />
      </PopupCard>
    );
  }
}

const styles = StyleSheet.create({
  card: { width: window.width - scale(30), height: verticalScale(480) },
  content: { flex: 1, padding: 0, paddingTop: scale(18) },
  title: { marginHorizontal: scale(16) },
  column: { marginHorizontal: scale(16) },
  empty: { paddingTop: verticalScale(60) },
});
