/*
 * Shows the statistics summary of a meet, with a link below it that opens the overlay for sharing
 * them. Both refer to the meet by its id, and onVisit is passed on to the summary.
 */
import { ScrollView, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { verticalScale } from '~/common/scaling';
import { StatsSummary } from '~/components/stats/StatsSummary';
import type { OnVisit } from '~/components/tabs';
import { LinkButton } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';

/**
 * Needs no observer, as the meet's id is all it reads.
 */
export const MeetMatchesStats = ({ meet, onVisit }: { meet: Meet; onVisit: OnVisit }) => (
  <ScrollView>
    <StatsSummary sourceType="meet" sourceId={meet.id} onVisit={onVisit} />
    <LinkButton
      label={i18n.s('ShareStatsSummaryOverlay:share_stats')}
      onPress={() => stores.services.navigation.post(`/overlays/meets/share-stats-summary/${meet.id}`)}
      style={styles.share}
    />
  </ScrollView>
);

const styles = StyleSheet.create({
  share: { alignSelf: 'center', marginTop: verticalScale(8) },
});
