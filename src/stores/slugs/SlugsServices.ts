import { type APIResponse, path } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseAPI, BaseService } from '../base';

class SlugAPI extends BaseAPI {
  getSlug(slug: string) {
    return this.gateway.sendWithToken('GET', path`/slugs/${slug}`);
  }
}

export class SlugsServices extends BaseService {
  readonly api = new SlugAPI();

  /** Asks who has this user name or club address: 404 means that it is free. */
  @asyncTime()
  async onGetSlug(slug: string): Promise<APIResponse> {
    return this.api.getSlug(slug);
  }
}
