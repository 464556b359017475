/*
 * Loads the matches between two stats teams once the overlay starts and lists them as cards. The
 * loader turns the route's ids into a request, and the pane passes the loaded value to the list.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { safeBottomSpace } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { LoaderPane } from '~/components/loading';
import { MatchHistoryEmpty } from '~/components/players/MatchHistoryEmpty';
import { Colors, FlashList, OverlayHeader, scale } from '~/components/ui';
import { HeadToHeadMatch } from './HeadToHeadMatch';

/** The matches between two stats teams. */
export default class StatsTeamH2HOverlay extends BaseOverlay<{
  sportId: string;
  statsTeam1Id: string;
  statsTeam2Id: string;
}> {
  private readonly h2h = new Loader({
    load: () => {
      // Route values are strings, while the service is called with numbers. They are read when the
      // load runs, not when the loader is created.
      const { sportId, statsTeam1Id, statsTeam2Id } = this.route.data;
      const { statistics } = this.stores.services;
      return statistics.getStatsTeamH2H(Number(sportId), Number(statsTeam1Id), Number(statsTeam2Id));
    },
  });

  override async init(): Promise<void> {
    await this.h2h.load();
  }

  override template() {
    // Each card gets the whole `h2h` besides its match, because the players of both teams are
    // stored there and the match is only used for its team ids. No matches at all is a normal
    // result with its own empty view.
    return (
      <View style={styles.page}>
        <OverlayHeader title={i18n.s('matches:head2head.matches')} showBackButton onBack={this.close} />
        <LoaderPane loader={this.h2h}>
          {(h2h) => (
            <FlashList
              data={h2h.matches}
              keyExtractor={({ id }) => id}
              renderItem={({ item }) => <HeadToHeadMatch h2h={h2h} match={item} />}
              ListEmptyComponent={<MatchHistoryEmpty />}
              contentContainerStyle={styles.list}
            />
          )}
        </LoaderPane>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  list: { paddingTop: scale(12), paddingBottom: safeBottomSpace + scale(12) },
});
