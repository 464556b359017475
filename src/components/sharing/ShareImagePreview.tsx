/*
 * Shows a picture at the window's width less a margin and sets its height from the real
 * proportions once it has loaded.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { scale, window } from '~/common/scaling';
import { Image } from '~/components/ui';

/** A picture at full width. A tall one scrolls. */
export function ShareImagePreview({ uri, label }: { uri: string; label: string }) {
  // A guess of 0.8 until onLoad reports the real size: a width of 320 gives a height of 400. A
  // picture of 1080 by 2160 then changes the ratio to 0.5 and the height to 640.
  const [aspectRatio, setAspectRatio] = useState(320 / 400);
  const width = window.width - scale(32);
  return (
    <ScrollView tabIndex={0} contentContainerStyle={styles.content}>
      <Image
        source={uri}
        accessibilityLabel={label}
        resizeMode="contain"
        loadingDisabled
        onLoad={({ source }) => setAspectRatio(source.width / source.height)}
        style={[styles.picture, { width, height: width / aspectRatio }]}
      />
    </ScrollView>
  );
}

/**
 * Growing to the full height centres a short picture, while a tall one can still exceed the view
 * and scroll.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { borderRadius: scale(16) },
});
