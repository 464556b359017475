/*
 * Shows the photos of a coach as a carousel with the dots drawn on the slides, placed so that the
 * resting info panel does not cover them.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Carousel, Colors, Image, verticalScale } from '~/components/ui';
import type { Coach } from '~/stores/coaches';
import { contentUrl } from '~/stores/media';
import { PANEL_TOP } from './CoachCardDrag';

/**
 * Entries without media are left out, and a local path is preferred to the content URL.
 */
export const CoachProfileMediaComponent = observer(({ coach }: { coach: Coach }) => (
  <Carousel
    hasDotsInside
    items={coach.media.flatMap(({ media }) => media ?? [])}
    keyOf={({ id }) => id}
    renderItem={({ id, localPath }) => (
      <View style={styles.slide}>
        <Image source={localPath ?? contentUrl(id)} containStyles={StyleSheet.absoluteFill} />
      </View>
    )}
    dotsStyle={styles.dots}
  />
));

/**
 * The dots sit 350 - 290 + 4 = 64 above the bottom of the slide, which is 4 above the resting
 * panel.
 */
const HEIGHT = 350;

const styles = StyleSheet.create({
  // Without pointer events a browser does not start its own drag of the image.
  slide: { height: verticalScale(HEIGHT), backgroundColor: Colors.LIGHTGRAY, pointerEvents: 'none' },
  dots: { bottom: verticalScale(HEIGHT - PANEL_TOP.resting + 4) },
});
