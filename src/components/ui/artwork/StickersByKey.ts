import type { ImageSourcePropType } from 'react-native';
import { animations, drawings } from '../../../../assets/stickers';
import catalogue from '../../../../assets/stickers/stickers.json';

export interface StickerEntry {
  key: string;
  /** An emoji that stands for the sticker where only words fit. */
  text: string;
  /** Played where a message holds it, but no longer offered. */
  hidden?: boolean;
}

interface StickerArtwork {
  /** The moving document, for `LottieView`. */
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

/** What chat offers: a "general" group, and one for each sport that has stickers, by its key. */
const StickersByCategory: { readonly [category: string]: readonly StickerEntry[] | undefined } = catalogue;
export default StickersByCategory;
