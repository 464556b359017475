/*
 * Ranks the participants by their weighted points and lets the user narrow the stats to one
 * category. The chosen category is the only state held here. The rows are derived from it and from
 * the stats that the sheet holds, and the weights in the list header are picked by the same
 * category, so the two must keep reading the same field.
 */
import { actionBound, computed, observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { statName } from '~/components/sports/sportNames';
import { Colors, scale, Text, TextFilters, Touchable } from '~/components/ui';
import type { Participant } from './ActivityStats';
import { ParticipantRow } from './ParticipantRow';
import { rankingRows, type StatCategory, statsOfCategory } from './statRows';
import { StatsSheet } from './StatsSheet';

type Row = ReturnType<typeof rankingRows<Participant>>[number];

/** The participants by the points that all their stats add up to. */
export default class StatRankingsOverlay extends StatsSheet<Row> {
  protected readonly titleKey = 'stats:stats.rankings';
  /**
   * Null stands for all categories: `statsOfCategory` then keeps every stat of the sport.
   */
  @observable accessor category: StatCategory = null;

  /**
   * `rankingRows` rounds each total, drops those that come to 0 and sorts from high to low. With
   * weights 2 and -1, values of 1 and 2 give 2 - 2 = 0, so that participant has no row.
   */
  @computed protected get rows() {
    return rankingRows(this.stats.input, this.category);
  }

  /**
   * Bound, because it is handed to the filter as a bare callback.
   */
  @actionBound onChangeCategory(category: StatCategory): void {
    this.category = category;
  }

  private readonly explain = () =>
    this.stores.services.navigation.post('/overlays/cms-content/competition.stats.explanation');

  protected keyOf({ participant }: Row) {
    return participant.id;
  }

  protected override renderChoosers() {
    const categories = [
      { label: i18n.s('common:all'), value: null },
      { label: i18n.s('common:offense'), value: 'OFF' },
      { label: i18n.s('common:defense'), value: 'DEF' },
    ];
    return (
      <View style={styles.categories}>
        <TextFilters
          options={categories}
          initialValue={this.category}
          onSelect={this.onChangeCategory}
          textSize={13}
        />
      </View>
    );
  }

  protected override renderListHeader() {
    // Without a sport, `statsOfCategory` returns an empty list, so the callback below that asserts
    // `sport!` does not run and the text is empty.
    const sport = this.stats.source?.sport;
    const weights = statsOfCategory(sport, this.category).map(
      (stat) => `${statName(sport!, stat)}=${stat.rank_value}`,
    );
    return (
      <View style={styles.weights}>
        <Text type="note" size={11}>
          {weights.join(', ')}
        </Text>
        <Touchable role="link" onPress={this.explain}>
          <Text size={12} weight={700} color={Colors.BLUE}>
            {i18n.s('common:learn_more')}
          </Text>
        </Touchable>
      </View>
    );
  }

  /**
   * The place is the position in the sorted rows, so equal totals still get successive places: 7,
   * 2, 2 become places 1, 2, 3.
   */
  protected renderRow({ participant, formattedStats, points }: Row, index: number) {
    return (
      <ParticipantRow
        participant={participant}
        place={index + 1}
        formattedStats={formattedStats}
        {...this.stats.membershipOf(participant.id)}
      >
        <View style={styles.points}>
          <Text size={19} weight={800}>
            {points}
          </Text>
          <Text type="note" size={10.5}>
            {i18n.s('stats:points.short')}
          </Text>
        </View>
      </ParticipantRow>
    );
  }
}

const styles = StyleSheet.create({
  categories: { paddingHorizontal: scale(8) },
  weights: { alignItems: 'flex-start', gap: scale(4), paddingHorizontal: scale(16), paddingBottom: scale(8) },
  points: { alignItems: 'center' },
});
