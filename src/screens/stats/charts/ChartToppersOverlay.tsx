import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { MatchHistoryEmpty } from '~/components/players/MatchHistoryEmpty';
import { ScrollSync, SplitHeader, SplitRow, teamSizing } from '~/components/stats';
import { PagedListView } from '~/components/ui';
import stores from '~/stores';
import type { TeamRanking } from '~/stores/statistics';
import { usePaneModel } from '../usePaneModel';
import { ChartsModel } from './ChartsModel';
import { ChartToppersFilters } from './ChartToppersFilters';
import { RankedTeam } from './RankedTeam';

const COLUMNS = [
  { textKey: 'matches:points', width: 40 },
  { textKey: 'common:opponents', width: 64 },
  { textKey: 'matches:wins', width: 38 },
  { textKey: 'matches:matches', width: 66 },
];

/** The charts pane: the best stats teams of the active community and sport. */
export const ChartToppersOverlay = observer(() => {
  const model = usePaneModel(() => new ChartsModel());
  const { list, numUsers } = model;
  const { teamWidth, pictureSize } = teamSizing(numUsers);
  // A table of another width starts at its first column again.
  const table = useMemo(() => ({ columns: COLUMNS, teamWidth, sync: new ScrollSync() }), [teamWidth]);

  const renderItem = (team: TeamRanking, index: number) => (
    <SplitRow
      table={table}
      cells={[
        {
          value: team.calculatedPoints,
          isBold: true,
          onPress: () => stores.services.navigation.post(`/overlays/stats-team-summary/${team.statsTeamId}`),
        },
        { value: team.numOpponents },
        { value: team.numWins },
        { value: team.numMatches },
      ]}
    >
      <RankedTeam
        team={team}
        place={index + 1}
        pictureSize={pictureSize}
        opensProfiles={(numUsers ?? 0) < 3}
      />
    </SplitRow>
  );
  return (
    <PagedListView
      list={list}
      header={
        <>
          <ChartToppersFilters model={model} />
          {list.state === 'ready' && <SplitHeader table={table} />}
        </>
      }
      renderItem={renderItem}
      empty={<MatchHistoryEmpty />}
    />
  );
});
