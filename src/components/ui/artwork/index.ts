export { Celebration } from './Celebration';
export { loadFonts } from './fonts';
export { Animations, Images, Trophies } from './images';
export { LottieView } from './LottieView';
export { Sticker } from './Sticker';
export { default as StickersByCategory, type StickerEntry, StickersByKey } from './StickersByKey';
export { SvgIcon } from './SvgIcon';
