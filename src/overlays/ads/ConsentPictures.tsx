import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { window } from '~/common/scaling';
import { motion } from '~/common/transitions';
import { Image, Images } from '~/components/ui';

const PICTURES = [Images.proof1, Images.proof2, Images.proof3, Images.proof4];
const INTERVAL = 2500;
const SLIDE = 1000;

/** A decorative looping slide show. It takes no input, and is static with reduced motion. */
export function ConsentPictures() {
  const [offset] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (motion.isReduced) return;
    let index = 0;
    const timer = setInterval(() => {
      // The strip ends with a copy of its first picture, so this jump is invisible.
      if (index === PICTURES.length) offset.setValue((index = 0));
      const toValue = -++index * window.width;
      Animated.timing(offset, { toValue, duration: SLIDE, useNativeDriver: true }).start();
    }, INTERVAL);
    return () => clearInterval(timer);
  }, [offset]);

  return (
    <View aria-hidden style={styles.frame}>
      <Animated.View style={[styles.strip, { transform: [{ translateX: offset }] }]}>
        {[...PICTURES, PICTURES[0]!].map((picture, index) => (
          <Image key={index} source={picture()} resizeMode="cover" loadingDisabled style={styles.picture} />
        ))}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  strip: { flexDirection: 'row', width: (PICTURES.length + 1) * window.width },
  picture: { width: window.width, height: window.height / 3 },
});
