import { File, Paths } from 'expo-file-system';

/** Saves an image to the photo library, also one that isn't uploaded yet. False if permission is denied. */
export async function savePicture(url: string, name: string): Promise<boolean> {
  const { requestPermissionsAsync, saveToLibraryAsync } = await import('expo-media-library/legacy');
  const { granted } = await requestPermissionsAsync(true);
  if (!granted) return false;
  const file = new File(Paths.cache, name);
  if (/^https?:/.test(url)) await File.downloadFileAsync(url, file);
  // The library needs a file with an extension, which a picked photo may lack.
  else await new File(url).copy(file);
  await saveToLibraryAsync(file.uri);
  file.delete();
  return true;
}
