/*
 * Draws two grids of leader cards for the active sport, the technical dimensions above a divider
 * and the soft ones below it. The inherited sheet supplies the sport, the filter chips and the
 * timeframe bar, and runs the loader declared here; the loaded summaries come back to
 * renderFigures together with the sport. A press on a card opens the ranking of its dimension in
 * the timeframe that the loader holds at that moment.
 */
import { type KudoDimension, KudoDimensionType, type Sport } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { dimensionName } from '~/components/kudos/dimensionName';
import { TileRow } from '~/components/kudos/TileRow';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import type { CredLeaderboardSummary } from '~/stores/credLeaderboards';
import { TimeframeLoader } from '../TimeframeLoader';
import { CardsLoading } from './CardsLoading';
import { StreetCredKudoCard } from './StreetCredKudoCard';
import { TimeframeSheet } from './TimeframeSheet';

type Summaries = readonly CredLeaderboardSummary[];

/** The leaders of every dimension of the active sport. */
export default class StreetCredLeaderboardOverlay extends TimeframeSheet<Summaries> {
  protected readonly title = i18n.s('stats:street_cred.leaderboard');
  protected readonly skeleton = <CardsLoading isHalfWidth />;
  /**
   * The callback reads the sport at each load, so one loader serves whichever sport is active. The
   * `!` holds because the base classes check for a sport before they start a load.
   */
  protected readonly loader: TimeframeLoader<Summaries> = new TimeframeLoader<Summaries>((timeframe) =>
    this.stores.services.credLeaderboards.loadCredLeaderboardSummary(this.sport!.id, timeframe),
  );

  /**
   * The timeframe is read before the ad call, so the ranking opens for the one shown at the press
   * even if the callback runs later.
   */
  private openRanking(sport: Sport, dimension: KudoDimension) {
    const { ads, navigation } = this.stores.services;
    const { value } = this.loader.timeframe;
    void ads.thirdParty.showTransitionMREC(() =>
      navigation.post(
        `/overlays/street-creds/kudo-cred-leaderboard-ranking/${sport.id}/${dimension.id}/${value}`,
      ),
    );
  }

  protected renderFigures(summaries: Summaries, sport: Sport) {
    // toSorted returns a copy. Sorting in place would reorder the sport's own list in the middle
    // of a render.
    const dimensions = sport.kudo_dimensions.toSorted((a, b) => a.sort_order - b.sort_order);
    const renderCards = (type: KudoDimensionType) => (
      <TileRow columns={2}>
        {dimensions
          .filter((dimension) => dimension.type === type)
          .map((dimension) => {
            // A dimension without a summary still yields its cell, left empty, so the number of
            // tiles doesn't depend on what was loaded.
            const summary = summaries.find(({ kudoDimensionId }) => kudoDimensionId === dimension.id);
            return (
              <View key={dimension.id} style={styles.cell}>
                {summary && (
                  <StreetCredKudoCard
                    title={dimensionName(sport, dimension)}
                    summary={summary}
                    onPress={() => this.openRanking(sport, dimension)}
                  />
                )}
              </View>
            );
          })}
      </TileRow>
    );
    return (
      <ScrollView contentContainerStyle={styles.content}>
        {renderCards(KudoDimensionType.Technical)}
        <View style={styles.divider}>
          <View style={styles.line} />
          <Text size={12} weight={700} uppercase color={Colors.DARKGRAY} role="heading">
            {i18n.s('StatsSection:soft_skills')}
          </Text>
          <View style={styles.line} />
        </View>
        {renderCards(KudoDimensionType.Soft)}
      </ScrollView>
    );
  }
}

const styles = StyleSheet.create({
  content: { paddingBottom: verticalScale(32) },
  cell: { flexGrow: 1, paddingHorizontal: scale(6), paddingBottom: scale(12) },
  divider: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingHorizontal: scale(16),
    paddingBottom: scale(12),
  },
  line: { flex: 1, height: 1, backgroundColor: Colors.LIGHTGRAY },
});
