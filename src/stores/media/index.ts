export { contentUrl, MEDIA_SIZES, MediaItem, type MediaSize } from './MediaItem';
export { MediaServices } from './MediaServices';
