import type { Language } from 'contract';
import { asyncTime } from '~/common/timings';
import { BaseAPI, BaseService } from '../base';

class CmsAPI extends BaseAPI {
  getContent(keys: readonly string[], locale: Language) {
    return this.gateway.sendWithToken('GET', '/cms', { keys, locale });
  }
}

export class CmsServices extends BaseService {
  readonly api = new CmsAPI();

  /** The texts of content pages in the user's language, by key. After a failure there are none. */
  @asyncTime()
  async getContent(keys: readonly string[]): Promise<Record<string, string>> {
    const { isSuccess, body } = await this.api.getContent(keys, this.states.user.locale);
    return (isSuccess && body) || {};
  }
}
