/*
 * Gives the stats sheets their common frame: title, filters, optional choosers and a list.
 * Activating the sheet loads the summary, and the loader pane then calls `renderList`, which asks
 * the subclass for rows, keys and row contents. All parts share one `ActivityStats`, so the
 * filters and the rows work on the same object.
 */
import { Observer } from 'mobx-react-lite';
import type { ReactElement, ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { LoaderPane } from '~/components/loading';
import { EmptyState, FlashList, Images, scale, Text } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { ActivityStats } from './ActivityStats';
import { CompetitionStatsFilters } from './CompetitionStatsFilters';

const SNAP_POINTS = ['90%'];

export const NoStats = () => <EmptyState picture={Images.ranking()} title={i18n.s('stats:no_stats')} />;

/** A sheet that lists the stats of a meet or competition, with a competition's stage and team filters. */
export abstract class StatsSheet<Row> extends BaseBottomSheet<{ sourceType: string; sourceId: string }> {
  /**
   * Runs as a field initializer, so the base class must have set `route` by the end of its
   * constructor. Fields of subclasses are set later and may use `stats`.
   */
  readonly stats = new ActivityStats(this.route.data.sourceType, this.route.data.sourceId);

  protected abstract readonly titleKey: string;
  protected abstract get rows(): readonly Row[];
  protected abstract keyOf(row: Row): string | number;
  /**
   * `index` counts from 0 in the order of `rows`.
   */
  protected abstract renderRow(row: Row, index: number): ReactNode;
  /** Further choosers, below the filter bar. */
  protected renderChoosers?(): ReactNode;
  /**
   * Drawn only above a list that has rows, since an empty one is replaced by `NoStats`.
   */
  protected renderListHeader?(): ReactElement;

  override async onActive(): Promise<void> {
    await this.stats.summary.load();
  }

  override template() {
    return (
      <BottomSheetUI snapPoints={SNAP_POINTS} bare hasHandle onClose={this.close}>
        <Text type="clubName" weight={800} role="heading" style={styles.title}>
          {i18n.s(this.titleKey)}
        </Text>
        <CompetitionStatsFilters stats={this.stats} />
        {this.renderChoosers?.()}
        <LoaderPane loader={this.stats.summary}>{() => this.renderList()}</LoaderPane>
      </BottomSheetUI>
    );
  }

  private renderList() {
    const { rows } = this;
    if (!rows.length) return <NoStats />;
    // The list calls `renderItem` outside this sheet's own render, so each row needs its own
    // `Observer` to follow the observables that it reads. The fragment turns whatever `renderRow`
    // returns into the element that `Observer` expects.
    return (
      <FlashList
        data={rows}
        keyExtractor={(row) => String(this.keyOf(row))}
        renderItem={({ item, index }) => <Observer>{() => <>{this.renderRow(item, index)}</>}</Observer>}
        ListHeaderComponent={this.renderListHeader?.()}
        contentContainerStyle={styles.list}
        // The rows of a competition hold nothing focusable, and the keyboard must still scroll them.
        tabIndex={0}
      />
    );
  }
}

/**
 * The safe space is added outside `scale`, so it is not scaled a second time here.
 */
const styles = StyleSheet.create({
  title: { paddingHorizontal: scale(16), paddingBottom: scale(2) },
  list: { paddingBottom: safeBottomSpace + scale(16) },
});
