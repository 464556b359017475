import { type DenormalizedGroupScope, FULL_DENORMALIZED_GROUP_SCOPE } from 'contract';
import { APIResponse, NO_REPLY } from '~/common/http';
import { BaseService } from '../base';

export class GroupsServices extends BaseService {
  async loadUserGroups(
    _scopes: readonly DenormalizedGroupScope[] = FULL_DENORMALIZED_GROUP_SCOPE,
  ): Promise<void> {}

  /** Queues the clubs for the next load. */
  async loadGroupsByIds(_ids: readonly number[], _force = false): Promise<void> {}

  async loadGroupById(
    _id: number,
    _scopes: readonly DenormalizedGroupScope[] = FULL_DENORMALIZED_GROUP_SCOPE,
  ): Promise<APIResponse> {
    return new APIResponse(null, NO_REPLY, null);
  }
}
