/*
 * Lays out the standings pane as one card per pool, or a note when there are no tables, followed
 * by the point values and the age of the result. The tables are built anew on each render, and
 * each card is told where it starts, because it positions its rows itself.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Images } from '~/components/ui';
import { standingsOf } from '../../standingsOf';
import { EmptyNote } from '../EmptyNote';
import type { MatchesPaneProps } from '../panes';
import { CARD_GAP, PaneScroll } from '../PaneScroll';
import { PointValues } from '../PointValues';
import { ResultAge } from '../ResultAge';
import { PoolStandings, tableHeight } from './PoolStandings';
import { poolTables } from './table';

/** The server's standings, one table per pool. */
export const CompetitionResultsStandings = observer(({ competition, ...refresh }: MatchesPaneProps) => {
  const tables = poolTables(competition);
  // Adds up the cards above, each with one gap, so nothing may stand above the first card. Before
  // scaling, pools of 4 and 3 rows put the third card at 236 + 187 + 2 gaps.
  const topOf = (index: number) =>
    tables.slice(0, index).reduce((top, table) => top + tableHeight(table) + CARD_GAP, 0);
  return (
    <PaneScroll hasCards {...refresh}>
      {tables.map((table, index) => (
        <PoolStandings key={table.pool} competition={competition} top={topOf(index)} {...table} />
      ))}
      {!tables.length && (
        <EmptyNote picture={Images.ranking()} text={i18n.s('CompetitionResultsPane:no_standings')} />
      )}
      <PointValues competition={competition} />
      <ResultAge result={standingsOf(competition)} />
    </PaneScroll>
  );
});
