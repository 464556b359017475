import type { ImageSourcePropType } from 'react-native';
import { animations, drawings } from '../../../../assets/stickers';
import catalogue from '../../../../assets/stickers/stickers.json';

export interface StickerEntry {
  key: string;
  /** The emoji that represents the sticker in text-only contexts. */
  text: string;
  /** Still rendered in existing messages, but not offered in the picker. */
  hidden?: boolean;
}

interface StickerArtwork {
  /** The animation, for `LottieView`. */
  source: () => number;
  /** Its first frame. */
  still: () => ImageSourcePropType;
}

export const StickersByKey: { readonly [key: string]: StickerArtwork | undefined } = Object.fromEntries(
  Object.entries(animations).map(([key, source]) => [
    key,
    { source, still: drawings[key as keyof typeof drawings] },
  ]),
);

/** The stickers offered in chat: a "general" group, and one per sport that has stickers, by sport key. */
const StickersByCategory: { readonly [category: string]: readonly StickerEntry[] | undefined } = catalogue;
export default StickersByCategory;
