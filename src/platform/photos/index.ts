import { File } from 'expo-file-system';
import { formatFor, type Photos, fitInside, renamed } from './Photos';
import type { PickedImage, PictureOptions } from './Photos';

export type { PickedImage, PickOptions } from './Photos';

type Picked = Awaited<ReturnType<typeof import('expo-image-picker').launchCameraAsync>>;

const loadPicker = () => import('expo-image-picker');

async function prepareAll({ assets }: Picked, options: PictureOptions): Promise<PickedImage[]> {
  return Promise.all(
    (assets ?? []).map(({ uri, fileName, mimeType: type, width, height }) => {
      const picture = { uri, fileName: fileName ?? 'photo', type };
      // Re-encoding a GIF would drop its animation.
      return type === 'image/gif'
        ? describe(picture.fileName, type, { uri, width, height }, options)
        : prepare(picture, options);
    }),
  );
}

async function describe(
  fileName: string,
  type: string,
  picture: Pick<PickedImage, 'uri' | 'width' | 'height'>,
  { includeBase64 }: PictureOptions,
): Promise<PickedImage> {
  const { uri, width, height } = picture;
  const file = new File(uri);
  const data = includeBase64 ? await file.base64() : undefined;
  return { uri, width, height, fileName, type, fileSize: file.size ?? 0, data };
}

const prepare: Photos['prepare'] = async ({ uri, fileName, type }, options) => {
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const format = formatFor(type);
  const original = await ImageManipulator.manipulate(uri).renderAsync();
  const size = fitInside(original, options);
  const fitted =
    size.width < original.width
      ? await ImageManipulator.manipulate(original).resize(size).renderAsync()
      : original;
  const saved = await fitted.saveAsync({
    format: format === 'png' ? SaveFormat.PNG : SaveFormat.JPEG,
    compress: options.quality ?? 1,
  });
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
  prepare,
};
