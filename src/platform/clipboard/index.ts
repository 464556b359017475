import { getImageAsync, hasImageAsync, setStringAsync } from 'expo-clipboard';
import { Platform } from 'react-native';

export async function copyText(text: string): Promise<void> {
  await setStringAsync(text);
}

/** Only iOS tells without asking the person for leave to look. Elsewhere the picture may turn out to be missing. */
export const mayHoldPicture = async () => Platform.OS !== 'ios' || hasImageAsync();

/** An address that an image view can show, or null. */
export async function readPicture(): Promise<string | null> {
  const picture = await getImageAsync({ format: 'png' });
  return picture?.data ?? null;
}
