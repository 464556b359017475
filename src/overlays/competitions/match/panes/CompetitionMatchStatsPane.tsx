/*
 * Loads the stats summary of a match and shows it in one of two layouts. The outer component owns
 * the loader, and the inner one observes the match, so a changed summary is drawn again. The
 * summary is indexed by player and then by stat, and the layout depends on whether the sides are
 * one against one.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { LoaderPane } from '~/components/loading';
import {
  competitionSides,
  indexStats,
  isOneOnOne,
  MatchSinglesStatsList,
} from '~/components/matches/scoring';
import { scale, Text } from '~/components/ui';
import type { MatchProps } from '../../matches/card/sides';
import type { MatchViewProps } from '../CompetitionMatchDetailModel';
import { MatchesMultiPlayersStats } from './MatchesMultiPlayersStats';

/** What the players achieved in the whole match. Stats are entered in the score editor. */
export const CompetitionMatchStatsPane = ({ model, competition, match }: MatchViewProps) => {
  // The state initialiser runs once per mount, so renders share one loader instead of starting
  // afresh. It also keeps the model and match of the first render.
  const [loader] = useState(() => new Loader({ load: model.loadStats, cached: () => match.statsSummary }));
  // `void` is needed because an effect may return only a cleanup function, not a promise.
  useEffect(() => void loader.load(), [loader]);
  return (
    <LoaderPane loader={loader}>
      {() => <MatchStats competition={competition} match={match} isSwapped={model.isSwapTeam} />}
    </LoaderPane>
  );
};

const MatchStats = observer(({ competition, match, isSwapped }: MatchProps & { isSwapped: boolean }) => {
  const { sport } = competition;
  const sides = competitionSides(competition, match, isSwapped);
  const stats = indexStats(sport, match.statsSummary);
  const players = sides.flatMap((side) => side.players);
  // Keeps the stats in which at least one player has a value other than zero. If all players have
  // 0 assists, for example, that stat gets no row. Without a sport the list is empty and the note
  // below appears.
  const counted = sport?.stats.filter((stat) => players.some(({ id }) => stats.get(id)?.get(stat.id))) ?? [];
  if (!sport || !counted.length)
    return (
      <Text type="note" size={14} align="center" style={styles.empty}>
        {i18n.s('matches:empty')}
      </Text>
    );
  return isOneOnOne(sides) ? (
    <MatchSinglesStatsList
      sides={sides}
      sport={sport}
      stats={stats}
      showPlayers={!competition.isSinglePlayer}
    />
  ) : (
    <MatchesMultiPlayersStats sides={sides} sport={sport} stats={stats} rows={counted} />
  );
});

const styles = StyleSheet.create({ empty: { margin: scale(32) } });
