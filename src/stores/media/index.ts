export { contentUrl, discUrl, MediaItem, type MediaSize } from './MediaItem';
export { MediaServices } from './MediaServices';
