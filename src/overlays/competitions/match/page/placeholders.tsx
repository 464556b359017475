/*
 * Two full-page substitutes for a match: a skeleton while it loads and a message when it is
 * unavailable. Both keep the header with its back button, so the user can leave in either state,
 * and both share one set of page styles.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import {
  Bone,
  Colors,
  EmptyState,
  Images,
  OverlayHeader,
  RowSkeleton,
  scale,
  Skeleton,
} from '~/components/ui';

interface Props {
  onBack: () => void;
}

/**
 * The two bone columns stand for the two sides, each a 70 by 70 picture above a name, and the rows
 * below for the content under them.
 */
export const CompetitionMatchDetailLoading = ({ onBack }: Props) => (
  <View style={styles.page}>
    <OverlayHeader showBackButton onBack={onBack} shadow={false} />
    <Skeleton>
      <View style={styles.sides}>
        {[1, 2].map((side) => (
          <View key={side} style={styles.side}>
            <Bone width={70} height={70} />
            <Bone width={90} height={14} />
          </View>
        ))}
      </View>
      <RowSkeleton />
      <RowSkeleton width={190} />
      <RowSkeleton width={110} />
    </Skeleton>
  </View>
);

export const UnavailableMatch = ({ onBack }: Props) => (
  <View style={styles.page}>
    <OverlayHeader showBackButton onBack={onBack} shadow={false} />
    <View style={styles.message}>
      <EmptyState picture={Images.addmatch()} title={i18n.s('matches:unavailable_match_text')} />
    </View>
  </View>
);

/**
 * `message` takes the height left under the header, and its bottom padding lifts the centred text
 * a little above the middle.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  sides: { flexDirection: 'row', gap: scale(40), paddingHorizontal: scale(8), paddingBottom: scale(32) },
  side: { flex: 1, alignItems: 'center', gap: scale(10) },
  message: { flex: 1, justifyContent: 'center', paddingBottom: scale(80) },
});
