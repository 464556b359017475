import { BaseMQTT } from '../base';

/** Follows changes of the signed-in user that were made elsewhere. */
export class UserMQTT extends BaseMQTT {
  override async init(): Promise<void> {
    this.gateway.register('load_user', async () => void this.services.user.loadUser());
    this.gateway.register('load_relations', async () => void this.services.user.relations.loadRelations());
  }
}
