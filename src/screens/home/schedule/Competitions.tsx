import { StyleSheet } from 'react-native';
import { scale, verticalScale, window } from '~/common/scaling';
import { CompetitionCard } from '~/components/competitions/CompetitionCard';
import type { Competition } from '~/stores/competitions';
import { SideScroll } from '~/components/ui';

/** Side by side, so that today's games stay on the first page however many competitions there are. */
export const Competitions = ({ competitions }: { competitions: readonly Competition[] }) => (
  <SideScroll contentContainerStyle={styles.row}>
    {competitions.map((competition) => (
      <CompetitionCard
        key={competition.id}
        competitionId={competition.id}
        competition={competition}
        style={competitions.length > 1 ? styles.card : styles.only}
      />
    ))}
  </SideScroll>
);

const EDGE = scale(12);

const styles = StyleSheet.create({
  row: {
    gap: scale(10),
    paddingHorizontal: EDGE,
    paddingTop: verticalScale(12),
    paddingBottom: verticalScale(6),
  },
  /** Narrow enough for the next card to peek in. */
  card: { width: window.width * 0.78, alignItems: 'center' },
  only: { width: window.width - 2 * EDGE },
});
