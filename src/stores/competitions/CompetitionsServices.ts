import { BaseService } from '../base';
import { CompetitionServices } from './CompetitionServices';

export class CompetitionsServices extends BaseService {
  readonly competition = new CompetitionServices(this.services, this.states);
}
