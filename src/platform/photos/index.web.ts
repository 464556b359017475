import { fileCache } from '../file-cache/index.web';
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

const rewriteAll = (files: File[], options: PictureOptions) =>
  Promise.all(files.map((file) => rewrite(file, file.name, file.type, options)));

export const photos: Photos = {
  /** The browser shows its own permission prompt. */
  requestCamera: async () => true,
  /** Opens the camera on a phone, and a file picker elsewhere. */
  take: async (options) => rewriteAll(await openFiles({ capture: 'environment' }), options),
  async choose({ multiple = false, selectionLimit, ...options }) {
    const files = await openFiles({ multiple });
    return rewriteAll(files.slice(0, selectionLimit || undefined), options);
  },
  takeInterrupted: async () => null,
  prepare: async ({ uri, fileName, type }, options) =>
    rewrite(await (await fetch(uri)).blob(), fileName, type, options),
};
