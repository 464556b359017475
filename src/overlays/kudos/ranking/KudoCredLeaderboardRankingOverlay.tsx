/*
 * Lists the players ranked in one dimension for the chosen timeframe, with chips to switch
 * timeframe. A `TimeframeLoader` holds both the selection and the loaded rankings. Loads start
 * from three sides: a change of the active community, a chip, and the page becoming active. A
 * press on a row opens that player's summary for the timeframe selected at that moment.
 */
import { reaction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { dimensionName } from '~/components/kudos/dimensionName';
import { LoaderPane } from '~/components/loading';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Colors, FilterChip, FlashList, scale, SideScroll, verticalScale } from '~/components/ui';
import type { CredLeaderboard } from '~/stores/credLeaderboards';
import { NoKudos } from '../streetCred/NoKudos';
import { TimeframeLoader } from '../TimeframeLoader';
import { RankingHeader } from './RankingHeader';
import { RankingRow } from './RankingRow';

/** The whole ranking of one dimension in the active community. */
export default class KudoCredLeaderboardRankingOverlay extends BaseOverlay<{
  sportId: string;
  /**
   * Route values arrive as text, so the ids are converted before they are compared with stored
   * ones.
   */
  kudoDimensionId: string;
  timeframe: string;
}> {
  override statusBarColor = Colors.GREEN;
  private readonly dimensionId = Number(this.route.data.kudoDimensionId);
  /**
   * Disposes the community reaction; unset until `init` has run.
   */
  private stop?: () => void;

  private readonly leaderboard = new TimeframeLoader<CredLeaderboard>(
    (timeframe) => this.stores.services.credLeaderboards.loadCredLeaderboards(this.dimensionId, timeframe),
    this.route.data.timeframe,
  );

  /**
   * `fireImmediately` makes the reaction do the first load as well, so none is started separately.
   * `reload` is handed over without a wrapper and therefore has to stay bound to the loader.
   */
  override async init() {
    this.stop = reaction(() => this.stores.states.filters.activeCommunityId, this.leaderboard.reload, {
      fireImmediately: true,
    });
  }

  /**
   * Brings the selection back to the route's timeframe, or refreshes the figures if it is selected
   * already. The comparison is by identity, so it counts on `find` and `timeframe` giving out the
   * same option objects. The `isLoading` check avoids a second request beside one that is still
   * running, such as the first load.
   */
  override async onActive() {
    const { leaderboard } = this;
    const ofRoute = leaderboard.find(this.route.data.timeframe);
    if (ofRoute !== leaderboard.timeframe) leaderboard.select(ofRoute.value);
    else if (!leaderboard.isLoading) await leaderboard.load();
  }

  /**
   * Without this the reaction would keep reloading the rankings of a closed page at each change of
   * community.
   */
  override async destroy() {
    this.stop?.();
  }

  private openSummary(userId: number) {
    const { value } = this.leaderboard.timeframe;
    void this.stores.services.navigation.post(
      `/overlays/street-creds/user-kudos-summary/${userId}/kudo-dimension/${this.dimensionId}/${value}`,
    );
  }

  override template() {
    const { leaderboard } = this;
    const sport = this.storage.sports.getSportById(Number(this.route.data.sportId));
    const dimension = sport?.kudo_dimensions.find(({ id }) => id === this.dimensionId);
    // Also covers a route id that is not a number: it becomes NaN, which equals no dimension id.
    // The page then still offers a way back.
    if (!sport || !dimension) return <UnavailablePageSharedComponent onBack={this.close} />;
    return (
      <View style={styles.page}>
        <RankingHeader sport={sport} title={dimensionName(sport, dimension)} onBack={this.close} />
        <SideScroll style={styles.scroller} contentContainerStyle={styles.chips}>
          {leaderboard.timeframes.map(({ label, value }) => (
            <FilterChip
              key={value}
              label={label}
              isOn={value === leaderboard.timeframe.value}
              onPress={() => leaderboard.select(value)}
            />
          ))}
        </SideScroll>
        <LoaderPane loader={leaderboard}>
          {({ rankings }) => (
            <FlashList
              data={rankings}
              keyExtractor={({ userId }) => String(userId)}
              renderItem={({ item, index }) => (
                <RankingRow ranking={item} index={index} onPress={() => this.openSummary(item.userId)} />
              )}
              ListEmptyComponent={
                <NoKudos title={i18n.s('KudoCredLeaderboardSummaryOverlay:no_ranking_data')} />
              }
            />
          )}
        </LoaderPane>
      </View>
    );
  }
}

/**
 * The scroller may neither grow nor shrink, so the chips keep their height and the list gets the
 * rest of the page.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  scroller: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: scale(6), paddingHorizontal: scale(16), paddingVertical: verticalScale(10) },
});
