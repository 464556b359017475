import type { SlugRecord } from 'contract';
import { path } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { attachModel, BaseAPI, BaseService, type WithModel } from '../base';

class SlugAPI extends BaseAPI {
  getSlug(slug: string) {
    return this.gateway.sendWithToken<SlugRecord>('GET', path`/slugs/${slug}`);
  }
}

export class SlugsServices extends BaseService {
  readonly api = new SlugAPI();

  /** Looks up a username or club slug. A 404 means that it is available. */
  @asyncTime()
  async onGetSlug(slug: string): Promise<WithModel<SlugRecord, SlugRecord>> {
    const response = await this.api.getSlug(slug);
    return attachModel(response, (body) => body);
  }
}
