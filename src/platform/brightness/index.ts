import { getBrightnessAsync, restoreSystemBrightnessAsync, setBrightnessAsync } from 'expo-brightness';
import { Platform } from 'react-native';

/** Sets the screen to full brightness. Returns a function that restores the previous level. */
export async function brighten(): Promise<() => Promise<void>> {
  const before = await getBrightnessAsync();
  await setBrightnessAsync(1);
  // On Android any level that the app sets, also the old one, stays fixed until the app hands over to the system.
  return () => (Platform.OS === 'android' ? restoreSystemBrightnessAsync() : setBrightnessAsync(before));
}
