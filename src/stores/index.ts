import { StoresMQTTHandlers } from './StoresMQTTHandlers';
import { StoresServices } from './StoresServices';
import { StoresStates } from './StoresStates';

/** The root of all states and services. Created once per process. */
export class Stores {
  readonly states = new StoresStates();
  readonly services = new StoresServices(this.states);
  readonly mqttHandlers = new StoresMQTTHandlers(this.states, this.services);

  async init(): Promise<void> {
    await this.states.init();
    await Promise.all([this.services.init(), this.mqttHandlers.init()]);
  }
}

export default new Stores();
