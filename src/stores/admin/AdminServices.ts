/*
 * Lets a staff user take on the admin role for the given targets: it checks the permission, sends
 * the request, then reloads what the request named.
 */
import { UserPermissions } from 'contract';
import { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { BaseAPI, BaseService } from '../base';

interface Target {
  competitionId?: string;
  meetId?: number;
  groupId?: number;
}

class AdminAPI extends BaseAPI {
  assume({ competitionId, meetId, groupId }: Target) {
    const target = { competition_id: competitionId, meet_id: meetId, group_id: groupId };
    return this.gateway.sendWithToken('PUT', '/admin/assume', target);
  }
}

export class AdminServices extends BaseService {
  readonly api = new AdminAPI();

  /** Makes a staff user an admin of a club, meet or competition. Views update after its next load. */
  @asyncTime()
  async assumeAdmin(target: Target): Promise<APIResponse> {
    // Without the permission no request is sent, and the caller gets a 403 built here.
    if (!this.states.user.permissions.includes(UserPermissions.AssumeAdmin))
      return this.showFailure(new APIResponse(null, 403, null));
    const response = this.showFailure(await this.api.assume(target));
    if (!response.isSuccess) return response;
    const { competitions, groups, meets } = this.services;
    const { competitionId, meetId, groupId } = target;
    // The ids are compared with `undefined`, so a meet id of 0 would still be reloaded. The caller
    // gets the answer to the assume request, not those of the reloads.
    if (competitionId !== undefined) await competitions.competition.loadCompetitionById(competitionId);
    if (meetId !== undefined) await meets.loadMeetById(meetId, true);
    if (groupId !== undefined) await groups.loadGroupById(groupId);
    return response;
  }
}
