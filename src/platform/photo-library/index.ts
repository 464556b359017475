import { File, Paths } from 'expo-file-system';

/** Saves a remote image to the photo library. False if permission is denied. */
export async function savePicture(url: string, name: string): Promise<boolean> {
  const { requestPermissionsAsync, saveToLibraryAsync } = await import('expo-media-library/legacy');
  const { granted } = await requestPermissionsAsync(true);
  if (!granted) return false;
  const file = await File.downloadFileAsync(url, new File(Paths.cache, name));
  await saveToLibraryAsync(file.uri);
  file.delete();
  return true;
}
