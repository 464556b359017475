export {
  APIFetchType,
  APIGateway,
  type APIMethod,
  type Middleware,
  RestGateway,
  type SendOptions,
  type SendWithTokenOptions,
} from './APIGateway';
export { type APIRequest, APIResponse, NO_REPLY } from './APIResponse';
export { path } from './path';
