import { MQTTGateway } from '~/common/live';
import type { StoresServices } from '../StoresServices';
import type { StoresStates } from '../StoresStates';

export type { MQTTMessage } from '~/common/live';

/** Base class of a domain's live update handlers: one per message type, registered in `init`. */
export class BaseMQTT {
  readonly states: StoresStates;
  readonly services: StoresServices;
  readonly gateway: typeof MQTTGateway;

  constructor(states: StoresStates, services: StoresServices, gateway = MQTTGateway) {
    this.states = states;
    this.services = services;
    this.gateway = gateway;
  }

  async init(): Promise<void> {}
}
