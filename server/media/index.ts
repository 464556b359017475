export { painter } from './drawn.ts';
export { lettered, type Words } from './lettering.ts';
export { media, mediaItem, mediaItems } from './records.ts';
export { mediaRoutes } from './routes.ts';
