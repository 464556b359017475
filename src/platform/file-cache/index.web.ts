/*
 * Turns pictures into object URLs, which last no longer than the page, and reads a URI by fetching
 * it.
 */
import type { FileCache } from './FileCache';

export const fileCache: FileCache = {
  keepPicture: async (bytes) => URL.createObjectURL(new Blob([bytes], { type: 'image/jpeg' })),
  async readBase64(uri) {
    const blob = await (await fetch(uri)).blob();
    return new Promise((resolve, reject) => {
      const reader = new FileReader();
      // The result looks like "data:image/png;base64,iVBO", so the content follows the comma.
      reader.onload = () => resolve(String(reader.result).split(',', 2)[1] ?? '');
      reader.onerror = () => reject(reader.error);
      reader.readAsDataURL(blob);
    });
  },
};
