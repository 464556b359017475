import { BaseService } from '../base';

export class AnnouncementsServices extends BaseService {
  /** Loads the announcements and opens them when one is to be shown. */
  async check(): Promise<void> {}
}
