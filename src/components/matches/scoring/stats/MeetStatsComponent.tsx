/*
 * Offers the stats of a sport as chips on the pages of a carousel. The choice is held by the
 * caller: a press reports the stat's id through `onChangeStat`, and the chip is filled once that
 * id comes back as `statActive`.
 */
import type { Sport } from 'contract';
import { StyleSheet, View } from 'react-native';
import { chunk } from '~/common/utilities';
import { statName } from '~/components/sports/sportNames';
import { Carousel, Colors, scale, Tappable, Text, verticalScale } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import { countedStats, statColor } from './statValues';

interface Props {
  sport: Sport | undefined;
  /**
   * Null matches no stat id, so no chip is filled.
   */
  statActive: number | null;
  onChangeStat: (statId: number) => void;
}

/**
 * Twenty stats make pages of 8, 8 and 4.
 */
const PER_PAGE = 8;

/** The sport's countable stats as chips, of which one can be chosen. */
export function MeetStatsComponent({ sport, statActive, onChangeStat }: Props) {
  // `countedStats` accepts a missing sport and returns an empty list, so the check can follow. It
  // also spares a sport without counted stats an empty carousel.
  const pages = chunk(countedStats(sport), PER_PAGE);
  if (!sport || !pages.length) return null;
  return (
    <Carousel
      items={pages}
      keyOf={(_, page) => page}
      renderItem={(stats) => (
        <View style={styles.page}>
          {stats.map((stat) => {
            // Blue replaces the usual black, while negative stats stay red. The same colour serves
            // as border and text, or as the fill behind white text once chosen.
            const color = statColor(stat, Colors.BLUE);
            const isChosen = stat.id === statActive;
            return (
              <Tappable
                key={stat.id}
                {...selectedState(isChosen)}
                onPress={() => onChangeStat(stat.id)}
                style={[styles.chip, { borderColor: color }, isChosen && { backgroundColor: color }]}
              >
                <Text size={12} weight={700} color={isChosen ? Colors.WHITE : color}>
                  {statName(sport, stat)}
                </Text>
              </Tappable>
            );
          })}
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({
  page: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: scale(7),
    paddingHorizontal: scale(12),
    paddingVertical: verticalScale(6),
  },
  chip: {
    minHeight: scale(34),
    justifyContent: 'center',
    paddingHorizontal: scale(11),
    borderWidth: 1.2,
    borderRadius: scale(17),
  },
});
