import { File, Paths } from 'expo-file-system';

/** Puts a picture from the web among the person's photos. False when they do not allow that. */
export async function savePicture(url: string, name: string): Promise<boolean> {
  const { requestPermissionsAsync, saveToLibraryAsync } = await import('expo-media-library/legacy');
  const { granted } = await requestPermissionsAsync(true);
  if (!granted) return false;
  const file = await File.downloadFileAsync(url, new File(Paths.cache, name));
  await saveToLibraryAsync(file.uri);
  file.delete();
  return true;
}
