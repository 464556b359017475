import { APIResponse, NO_REPLY } from '~/common/http';
import { BaseService } from '../base';

/** What can be done with one competition. */
export class CompetitionServices extends BaseService {
  async loadCompetitionById(_id: string): Promise<APIResponse> {
    return new APIResponse(null, NO_REPLY, null);
  }
}
