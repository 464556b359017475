export { isLocalGifPath } from './catalog.ts';
export { gifsRoutes } from './routes.ts';
