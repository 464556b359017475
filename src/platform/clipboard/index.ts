import { getImageAsync, hasImageAsync, setStringAsync } from 'expo-clipboard';
import { Platform } from 'react-native';

export async function copyText(text: string): Promise<void> {
  await setStringAsync(text);
}

/** Only iOS can check without a permission prompt. Elsewhere the clipboard may turn out to have no image. */
export const mayHoldPicture = async () => Platform.OS !== 'ios' || hasImageAsync();

/** A URI for an image view, or null. */
export async function readPicture(): Promise<string | null> {
  const picture = await getImageAsync({ format: 'png' });
  return picture?.data ?? null;
}
