import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** The longest pause between the two taps of a double tap. */
const DOUBLE_TAP = 300;

/**
 * Covers a dialog or sheet that has just opened under the finger. The second tap of a double tap would close it, or
 * choose something in it.
 */
export function DoubleTapShield() {
  const [isUp, setUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setUp(false), DOUBLE_TAP);
    return () => clearTimeout(timer);
  }, []);
  // A view that draws nothing would be flattened away on phones, and let the tap through.
  return isUp && <View aria-hidden collapsable={false} style={StyleSheet.absoluteFill} />;
}
