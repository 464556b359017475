/*
 * Takes, picks and re-encodes pictures on a phone, importing Expo's picker and manipulator only
 * when they are needed. Camera and library results both go through `prepareAll`, which passes a
 * GIF straight to `describe` and any other image to `prepare`. That ends in `describe` too, so the
 * reported type, file size and Base64 belong to the file that is handed out.
 */
import { File } from 'expo-file-system';
import { formatFor, type Photos, renamed } from './Photos';
import type { PickedImage, PictureOptions } from './Photos';

export type { PickedImage, PickOptions } from './Photos';

type Picked = Awaited<ReturnType<typeof import('expo-image-picker').launchCameraAsync>>;

const loadPicker = () => import('expo-image-picker');

/**
 * A cancelled pick has null `assets`, which gives an empty list.
 */
async function prepareAll({ assets }: Picked, options: PictureOptions): Promise<PickedImage[]> {
  const prepared: PickedImage[] = [];
  // One after the other, because several large photos at once fill the memory.
  for (const { uri, fileName, mimeType: type, width, height } of assets ?? []) {
    const picture = { uri, fileName: fileName ?? 'photo', type };
    // Re-encoding a GIF would drop its animation.
    const done =
      type === 'image/gif'
        ? describe(picture.fileName, type, { uri, width, height }, options)
        : prepare(picture, options);
    // Awaiting inside the loop is what holds back the next picture until this one is done.
    prepared.push(await done);
  }
  return prepared;
}

async function describe(
  fileName: string,
  type: string,
  picture: Pick<PickedImage, 'uri' | 'width' | 'height'>,
  { includeBase64 }: PictureOptions,
): Promise<PickedImage> {
  const { uri, width, height } = picture;
  const file = new File(uri);
  // Base64 holds the whole file in memory as text, so it is read only on request.
  const data = includeBase64 ? await file.base64() : undefined;
  return { uri, width, height, fileName, type, fileSize: file.size ?? 0, data };
}

const prepare: Photos['prepare'] = async ({ uri, fileName, type }, options) => {
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const format = formatFor(type);
  const { maxWidth, maxHeight, quality = 1 } = options;
  const loader = ImageManipulator.manipulate(uri, { maxWidth, maxHeight });
  const image = await loader.renderAsync();
  const saved = await image.saveAsync({
    format: format === 'png' ? SaveFormat.PNG : SaveFormat.JPEG,
    compress: quality,
  });
  // Otherwise their memory stays in use until the next garbage collection.
  for (const used of [image, loader]) used.release();
  // Name and type follow the new encoding: `IMG_1.heic` becomes `IMG_1.jpeg` with `image/jpeg`.
  return describe(renamed(fileName, format), `image/${format}`, saved, options);
};

export const photos: Photos = {
  requestCamera: async () => (await (await loadPicker()).requestCameraPermissionsAsync()).granted,
  take: async (options) => prepareAll(await (await loadPicker()).launchCameraAsync(), options),
  async choose(options) {
    // The system picker returns only the chosen images, so it needs no permission.
    const picked = await (
      await loadPicker()
    ).launchImageLibraryAsync({
      mediaTypes: 'images',
      allowsMultipleSelection: options.multiple,
      selectionLimit: options.selectionLimit,
      orderedSelection: true,
    });
    return prepareAll(picked, options);
  },
  async takeInterrupted() {
    const result = await (await loadPicker()).getPendingResultAsync();
    // The pending result can also be null or an error without `assets`. These and a cancelled pick
    // give null.
    return (result && 'assets' in result && result.assets?.[0]?.uri) || null;
  },
  prepare,
};
