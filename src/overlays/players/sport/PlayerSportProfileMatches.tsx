/*
 * Lists a player's past matches in one sport, page by page. The paged list fetches through the
 * statistics service and holds the state, and template() turns that state into a loading, failed,
 * empty or filled view.
 */
import i18n from '~/common/i18n';
import { PagedList } from '~/common/paging';
import { BaseComponent } from '~/components/base';
import { MatchHistory } from '~/components/matches/MatchHistory';
import { MatchHistoryLoading } from '~/components/matches/MatchHistoryLoading';
import { MatchHistoryEmpty } from '~/components/players/MatchHistoryEmpty';
import { ErrorState, FailedLine } from '~/components/ui';
import type { MatchSummary } from '~/stores/statistics';
import type { SportPaneProps } from './SportPaneProps';

export class PlayerSportProfileMatches extends BaseComponent<SportPaneProps> {
  /**
   * The loader reads the props at the time of each request, not when the field is created.
   */
  private readonly list = new PagedList<MatchSummary>({
    keyOf: ({ id }) => id,
    load: async ({ offset, limit }) => {
      const filter = { userId: this.props.player.userId, sportIds: [this.props.sportProfile.sportId] };
      // Sorting covers just this page, newest first, so the order across pages depends on the
      // service. toSorted leaves the response's array untouched, and a response without models
      // yields null instead of an empty page.
      const { models } = await this.stores.services.statistics.getMatchHistory(filter, offset, limit);
      return models?.toSorted((a, b) => b.datetime - a.datetime) ?? null;
    },
  });

  override async init() {
    await this.list.load();
  }

  /**
   * A failed first page replaces the whole pane, while a failed later page keeps the matches and
   * adds a footer line. Both use the same retry. In the latter case hasMore stays true, since only
   * 'none' ends the list.
   */
  override template() {
    const { state, items, more, refresh, loadMore, retry } = this.list;
    if (state === 'loading') return <MatchHistoryLoading />;
    if (state === 'failed') return <ErrorState onRetry={retry} />;
    if (state === 'empty') return <MatchHistoryEmpty />;
    return (
      <MatchHistory
        data={items}
        onRefresh={refresh}
        hasMore={more !== 'none'}
        isLoadingMore={more === 'loading'}
        onLoadMore={loadMore}
        footer={
          more === 'failed' ? <FailedLine text={i18n.s('kit:more_failed')} onRetry={retry} /> : undefined
        }
      />
    );
  }
}
