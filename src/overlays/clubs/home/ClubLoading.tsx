/*
 * Draws a placeholder for the club's home page, with a working back button so the user can leave
 * before the club has loaded.
 */
import { StyleSheet, View } from 'react-native';
import { BackButton, Bone, Colors, scale, Skeleton, TopSpace, verticalScale } from '~/components/ui';
import { COVER_HEIGHT } from '../shared/ClubCoverHero';

export const ClubLoading = ({ onBack }: { onBack: () => void }) => (
  <View style={styles.page}>
    <TopSpace color={Colors.YELLOW} />
    <View style={styles.cover}>
      <BackButton onPress={onBack} />
    </View>
    <Skeleton style={styles.info}>
      <Bone width={80} height={80} />
      <View style={styles.lines}>
        <Bone width={170} height={16} />
        <Bone width={130} height={9} />
      </View>
    </Skeleton>
  </View>
);

/**
 * The info row repeats the overlap, gap and side padding of the loaded header. Change them
 * together, or the content will jump when the club replaces the skeleton.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  cover: {
    height: COVER_HEIGHT,
    alignItems: 'flex-start',
    padding: scale(6),
    backgroundColor: Colors.YELLOW,
  },
  info: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: scale(14),
    marginTop: -verticalScale(28),
    paddingHorizontal: scale(16),
  },
  lines: { gap: scale(8), paddingBottom: scale(4) },
});
