import { APIGateway } from '~/common/http';

/** One method for each REST call; it sends and returns the response as it came. */
export class BaseAPI {
  readonly gateway: typeof APIGateway;

  constructor(gateway = APIGateway) {
    this.gateway = gateway;
  }
}
