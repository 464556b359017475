import i18n from '~/common/i18n';
import { fileCache } from '../file-cache/index.web';
import { systemAlert } from '../system-alert/index.web';
import { type Photos, fitInside, formatFor, renamed } from './Photos';
import type { PickedImage, PictureOptions, Size } from './Photos';

export type { PickedImage, PickOptions, PictureOptions } from './Photos';

function openFiles(attributes: { multiple?: boolean; capture?: string }): Promise<File[]> {
  return new Promise((resolve) => {
    const input = document.createElement('input');
    Object.assign(input, { type: 'file', accept: 'image/*', hidden: true, ...attributes });
    const finish = () => {
      input.remove();
      resolve([...(input.files ?? [])]);
    };
    input.addEventListener('change', finish);
    input.addEventListener('cancel', finish);
    // Outside the page, Safari discards it together with its listeners while the user is taking the photo.
    document.body.append(input);
    input.click();
  });
}

async function rewrite(
  file: Blob,
  fileName: string,
  type: string | undefined,
  options: PictureOptions,
): Promise<PickedImage> {
  const original = await createImageBitmap(file);
  // Re-encoding a GIF would drop its animation.
  if (type === 'image/gif') return describe(file, fileName, original, options);
  const size = fitInside(original, options);
  const format = formatFor(type);
  const written = await draw(original, size, `image/${format}`, options.quality);
  return describe(written, renamed(fileName, format), size, options);
}

async function draw(
  picture: ImageBitmap,
  { width, height }: Size,
  type: string,
  quality?: number,
): Promise<Blob> {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  const pen = canvas.getContext('2d')!;
  if (type === 'image/jpeg') {
    // JPEG turns transparent pixels black.
    pen.fillStyle = 'white';
    pen.fillRect(0, 0, width, height);
  }
  pen.drawImage(picture, 0, 0, width, height);
  const written = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, quality));
  if (!written) throw new Error('The picture cannot be written');
  return written;
}

async function describe(file: Blob, fileName: string, { width, height }: Size, options: PictureOptions) {
  const blob = URL.createObjectURL(file);
  const data = await fileCache.readBase64(blob);
  URL.revokeObjectURL(blob);
  // The address of a blob would end with the page, but the photo of an unsent message is kept for the next start.
  const uri = `data:${file.type};base64,${data}`;
  return {
    uri,
    width,
    height,
    fileName,
    type: file.type,
    fileSize: file.size,
    data: options.includeBase64 ? data : undefined,
  };
}

/**
 * Takes as many as are allowed, since the browser's own dialog knows no limit, and of those the ones that it can decode:
 * most browsers don't know an iPhone's HEIC. Says what was left out.
 */
async function rewriteAll(files: File[], options: PictureOptions, most = files.length) {
  const taken = files.slice(0, most);
  const results = await Promise.allSettled(taken.map((file) => rewrite(file, file.name, file.type, options)));
  const lost = taken.filter((_, index) => results[index]!.status === 'rejected').map(({ name }) => name);
  const [title, message] = [
    lost.length ? i18n.s('common:photos_not_opened', { names: lost.join(', ') }) : [],
    files.length > most ? i18n.s('common:photos_left_out', { num: most }) : [],
  ].flat();
  if (title) systemAlert(title, message);
  return results.flatMap((result) => (result.status === 'fulfilled' ? result.value : []));
}

export const photos: Photos = {
  /** The browser shows its own permission prompt. */
  requestCamera: async () => true,
  /** Opens the camera on a phone, and a file picker elsewhere. */
  take: async (options) => rewriteAll(await openFiles({ capture: 'environment' }), options),
  async choose({ multiple = false, selectionLimit, ...options }) {
    const files = await openFiles({ multiple: multiple && selectionLimit !== 1 });
    return rewriteAll(files, options, selectionLimit || undefined);
  },
  takeInterrupted: async () => null,
  prepare: async ({ uri, fileName, type }, options) =>
    rewrite(await (await fetch(uri)).blob(), fileName, type, options),
};
