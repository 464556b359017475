import { Image } from 'expo-image';

/** Fetches pictures before they come into view. */
export async function preloadPictures(urls: string[]): Promise<void> {
  await Image.prefetch(urls, 'memory-disk');
}

export async function clearPictures(): Promise<void> {
  await Promise.all([Image.clearDiskCache(), Image.clearMemoryCache()]);
}
