export { contentUrl, MediaItem, type MediaSize } from './MediaItem';
export { MediaServices } from './MediaServices';
