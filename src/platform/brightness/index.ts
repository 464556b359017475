import { getBrightnessAsync, setBrightnessAsync } from 'expo-brightness';

/** Turns the screen up as far as it goes. The result turns it back to where it was. */
export async function brighten(): Promise<() => Promise<void>> {
  const before = await getBrightnessAsync();
  await setBrightnessAsync(1);
  return () => setBrightnessAsync(before);
}
