import type { Language } from 'contract';
import { asyncTime } from '~/common/timings';
import { attachModel, BaseAPI, BaseService, type WithModel } from '../base';

class CmsAPI extends BaseAPI {
  getContent(keys: readonly string[], locale: Language) {
    return this.gateway.sendWithToken<Record<string, string>>('GET', '/cms', { keys, locale });
  }
}

export class CmsServices extends BaseService {
  readonly api = new CmsAPI();

  /** The texts of content pages in the user's language, by key. */
  @asyncTime()
  async getContent(keys: readonly string[]): Promise<WithModel<Record<string, string>>> {
    return attachModel(await this.api.getContent(keys, this.states.user.locale), (texts) => texts);
  }
}
