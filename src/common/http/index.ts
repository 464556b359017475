export { APIFetchType, APIGateway } from './APIGateway';
export { APIResponse, NO_REPLY } from './APIResponse';
export { path } from './path';
