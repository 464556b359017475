import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, EmptyState, Images, OverlayHeader } from '~/components/ui';

/** A whole page, for a match or set that no longer exists. */
export const MatchesUpsertScoreEmptyStateComponent = ({ onBack }: { onBack: () => void }) => (
  <View style={styles.page}>
    <OverlayHeader showBackButton shadow={false} onBack={onBack} />
    <EmptyState
      picture={Images.match()}
      title={i18n.s('CompetitionMatchDetailOverlay:upsert_score_empty_text')}
    />
  </View>
);

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.WHITE } });
