import { MatchHistoryEmpty } from '~/components/players/MatchHistoryEmpty';
import { PagedListView } from '~/components/ui';
import type { ActivitySummary } from '~/stores/statistics';
import { usePaneModel } from '../usePaneModel';
import { ActivityRow } from './ActivityRow';
import { MatchesPaneModel } from './MatchesPaneModel';

const renderItem = (activity: ActivitySummary) =>
  activity.numMatches > 0 && <ActivityRow activity={activity} />;

/** The meets and competitions in which the user has played matches. */
export function StatsMatchesPane() {
  const { list } = usePaneModel(() => new MatchesPaneModel());
  return <PagedListView list={list} renderItem={renderItem} empty={<MatchHistoryEmpty />} />;
}
