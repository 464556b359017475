/*
 * Writes pictures to the system's cache directory and reads local files back as Base64.
 */
import { File, Paths } from 'expo-file-system';
import type { FileCache } from './FileCache';

export const fileCache: FileCache = {
  async keepPicture(bytes, name) {
    const file = new File(Paths.cache, name);
    await file.write(bytes);
    return file.uri;
  },
  readBase64: (uri) => new File(uri).base64(),
};
