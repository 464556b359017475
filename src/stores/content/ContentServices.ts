import { BaseService } from '../base';

export class ContentServices extends BaseService {
  async loadChannels(): Promise<void> {}
}
