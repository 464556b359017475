import { Platform, StyleSheet } from 'react-native';
import { createMMKV } from 'react-native-mmkv';
import { initialWindowMetrics, SafeAreaListener } from 'react-native-safe-area-context';

interface BarInsets {
  top: number;
  bottom: number;
}

const KEY = 'bars';
/** A file of its own: these outlast a sign-out, which clears the app's storage. */
const file = () => createMMKV({ id: 'insets' });

/** Enough for most phones. Used until the first measurement, at the first start only. */
const LIKELY: BarInsets = { top: 48, bottom: 48 };

function lastKnown(): BarInsets {
  const text = file().getString(KEY);
  return text ? (JSON.parse(text) as BarInsets) : LIKELY;
}

/**
 * The heights of Android's system bars, under which the app extends. The system doesn't know them yet if the code
 * runs before the first layout, or without a window, when a push started it.
 */
export const barInsets: BarInsets =
  Platform.OS === 'android' ? (initialWindowMetrics?.insets ?? lastKnown()) : { top: 0, bottom: 0 };

/** All iPhones with a notch or an island have one, and no others. */
export const hasHomeIndicator = Platform.OS === 'ios' && Boolean(initialWindowMetrics?.insets.bottom);

/** Measures the system bars for the next start. Must fill the window. */
export function InsetsRecorder() {
  if (Platform.OS !== 'android') return null;
  return (
    <SafeAreaListener
      style={StyleSheet.absoluteFill}
      pointerEvents="none"
      onChange={({ insets: { top, bottom } }) => {
        // The lower half of a split screen has no status bar.
        if (top > 0) file().set(KEY, JSON.stringify({ top, bottom }));
      }}
    />
  );
}
