import { APIGateway } from '~/common/http';

/** Base class of the API classes: one method per endpoint, returning the response unchanged. */
export class BaseAPI {
  readonly gateway: typeof APIGateway;

  constructor(gateway = APIGateway) {
    this.gateway = gateway;
  }
}
