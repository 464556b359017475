import type { KudoRecord, KudoReferenceType, UserKudosRecord } from 'contract';
import { BaseAPI } from '../base';

/** One kudo to give: its recipient and dimension. */
export interface KudoRequest {
  user_id: number;
  kudo_dimension_id: number;
}

export class KudosAPI extends BaseAPI {
  saveKudos(type: KudoReferenceType, referenceId: number | string, kudos: readonly KudoRequest[]) {
    const given = { reference_type: type, reference_id: referenceId, kudos };
    // A 409 is expected if the kudos were already given on another device. The user sees an error.
    return this.gateway.sendWithToken<KudoRecord[]>('POST', '/kudos', given, { passStatuses: [409] });
  }
  getKudosByReference(type: KudoReferenceType, referenceId: number | string) {
    const reference = { reference_type: type, reference_id: referenceId };
    return this.gateway.sendWithToken<KudoRecord[]>('GET', '/kudos/by-reference', reference);
  }
  getUserKudosByUser(userId: number, communityId: number | null, timeframe: string) {
    const query = { user_id: userId, community_id: communityId, timeframe };
    return this.gateway.sendWithToken<UserKudosRecord[]>('GET', '/kudos/by-user', query);
  }
}
