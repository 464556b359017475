import { ReviewType } from 'contract';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/components/ui';
import type { Player } from '~/stores/players';
import { ReviewPlayerCard } from './ReviewPlayerCard';
import { WrittenReviews } from './WrittenReviews';

interface Props {
  player: Player;
  isViewingOtherReview: boolean;
}

/** The user's review of another player, or on the user's own page all the reviews that they wrote. */
export function ByYouTab({ player, isViewingOtherReview }: Props) {
  const [isWarning, setWarning] = useState(false);
  if (!isViewingOtherReview) return <WrittenReviews />;
  return (
    <View style={[styles.tab, isWarning && styles.warning]}>
      <ReviewPlayerCard
        targetUser={player}
        addable
        editable
        isViewingOther
        allowColorChange
        onDidLoad={(review) => setWarning(review?.reviewType === ReviewType.Warning)}
        onEditModeChange={() => setWarning(false)}
        onDidDelete={() => setWarning(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  warning: { backgroundColor: Colors.LIGHTRED },
});
