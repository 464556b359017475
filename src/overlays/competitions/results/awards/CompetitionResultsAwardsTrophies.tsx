/*
 * Lays out the podium from the places that podiumOf returns, each drawn by PlaceTrophy over a
 * decorative background.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, Image, Images, scale } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { PlaceTrophy } from './PlaceTrophy';
import { podiumOf } from './podium';

/** The first place above a row of the others. */
export const CompetitionResultsAwardsTrophies = observer(({ competition }: { competition: Competition }) => {
  const podium = podiumOf(competition);
  // Happens for a viewer who is no organiser when the first three places are all disabled, as a
  // shared third needs a winner to be listed.
  if (!podium.length) return null;
  // Filtering keeps the order of PLACES, so a shared third, the second and the third stand left to
  // right, with the second in the middle. Keys use the type because both thirds have the key
  // 'third'.
  const trophies = (isFirst: boolean) =>
    podium
      .filter(({ rank }) => (rank === 0) === isFirst)
      .map((place) => <PlaceTrophy key={place.type} competition={competition} place={place} />);
  return (
    <View style={styles.podium}>
      <Image
        source={Images.congratulationsBg()}
        resizeMode="cover"
        loadingDisabled
        containStyles={styles.rays}
      />
      {trophies(true)}
      <View style={styles.row}>{trophies(false)}</View>
    </View>
  );
});

const styles = StyleSheet.create({
  podium: {
    gap: scale(8),
    padding: scale(16),
    paddingTop: scale(24),
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  // On phones, the whole width would leave out the padding.
  rays: { position: 'absolute', top: 0, left: 0, right: 0, width: 'auto', height: scale(290) },
  row: {
    flexDirection: 'row',
    marginHorizontal: scale(-16),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.WHITE,
  },
});
