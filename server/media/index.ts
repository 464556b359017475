export { painter } from './drawn.ts';
export { renderWithText, type Words } from './lettering.ts';
export { media, mediaItem, mediaItems, removeMedia } from './records.ts';
export { mediaRoutes } from './routes.ts';
