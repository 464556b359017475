import { getBrightnessAsync, setBrightnessAsync } from 'expo-brightness';

/** Sets the screen to full brightness. Returns a function that restores the previous level. */
export async function brighten(): Promise<() => Promise<void>> {
  const before = await getBrightnessAsync();
  await setBrightnessAsync(1);
  return () => setBrightnessAsync(before);
}
