export { APIFetchType, APIGateway, type RenderedImage } from './APIGateway';
export { APIResponse, NO_REPLY } from './APIResponse';
export { cancelled, noReply, notFound, nothingToSend } from './outcomes';
export { path } from './path';
