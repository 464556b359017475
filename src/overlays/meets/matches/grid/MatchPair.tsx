import { StyleSheet, View } from 'react-native';
import { scale } from '~/common/scaling';
import type { Meet, MeetMatch } from '~/stores/meets';
import { MeetMatchesGridMatch } from './MeetMatchesGridMatch';

interface Props {
  meet: Meet;
  /** One or two. */
  matches: readonly MeetMatch[];
  isFullWidth?: boolean;
  isPreview?: boolean;
}

export const MatchPair = ({ meet, matches, isFullWidth, isPreview }: Props) => (
  <View style={styles.row}>
    {matches.map((match) => (
      <View key={match.id} style={styles.place}>
        <MeetMatchesGridMatch meet={meet} match={match} isFullWidth={isFullWidth} isPreview={isPreview} />
      </View>
    ))}
    {matches.length === 1 && !isFullWidth && <View style={styles.place} />}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(8), paddingHorizontal: scale(12), paddingBottom: scale(8) },
  place: { flex: 1 },
});
