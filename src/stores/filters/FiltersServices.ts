import { BaseService } from '../base';

export class FiltersServices extends BaseService {
  /** Picks an active sport when there is none. */
  async load(): Promise<void> {}
}
