/*
 * Offers a button without effect, as a place to try things, and one that makes the pane crash.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { Button } from '~/components/ui';

/** For experiments. The forced crash reaches the app's root error boundary. */
export const SandboxPane = () => {
  const [shouldCrash, setShouldCrash] = useState(false);
  // Thrown while rendering, because React's error boundaries do not catch errors from event
  // handlers; the press just sets the flag.
  if (shouldCrash) throw new Error('Crashed on purpose');
  return (
    <View style={styles.pane}>
      <Button label="Test" type="blue-stroke" onPress={() => {}} />
      <Button label="Force Crash" type="red-stroke" onPress={() => setShouldCrash(true)} />
    </View>
  );
};

const styles = StyleSheet.create({
  pane: { gap: verticalScale(12), padding: scale(16), paddingTop: verticalScale(24) },
});
