import { BaseMQTT } from '../base';

/** Handles live updates of the signed-in user. */
export class UserMQTT extends BaseMQTT {
  override async init(): Promise<void> {
    this.gateway.register('load_user', async () => void this.services.user.loadUser());
    this.gateway.register('load_relations', async () => void this.services.user.relations.loadRelations());
  }
}
