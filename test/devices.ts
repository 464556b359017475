import type { Stores } from '~/stores';
import type { BaseModel } from '~/stores/base/model';
import { eventually } from './app';
import { network } from './network';
import type { BackEnd, Player } from './server';

type Send = () => Promise<Response>;
/** Injects faults into a request or its response. */
export type NetworkFaults = (send: Send, request: { url: string; method: string }) => Promise<Response>;

const fair: NetworkFaults = (send) => send();
const faultsByToken = new Map<string, () => NetworkFaults>();

/** Several devices share the process, and are distinguished by their tokens. */
async function route(url: string, request: RequestInit): Promise<Response> {
  const token = (request.headers as Record<string, string>).Authorization ?? '';
  const networkFaults = faultsByToken.get(token)?.() ?? fair;
  return networkFaults(() => network.fetch(url, request), { url, method: request.method ?? 'GET' });
}

export interface Device extends Pick<Stores, 'states' | 'services'> {
  userId: number;
  /** The messages shown to the user. */
  shownMessages: string[];
  networkFaults: NetworkFaults;
  /** Changes a copy, as an edit form does. Each device has loaded the app's modules for itself. */
  edit<Model extends BaseModel>(model: Model | null | undefined, changes: Partial<Model>): Model;
  close(): Promise<void>;
}

/**
 * One of several signed-in devices, by default of a new player: stores, services and live updates, without
 * pages or persistent storage.
 */
export async function openDevice(server: BackEnd, player?: Player): Promise<Device> {
  const { userId } = player ?? (await server.newPlayer());
  const { auth_token: token } = await server.dev('POST', 'sign-in', { user_id: userId });
  jest.resetModules();
  jest.doMock('mqtt', () => jest.requireActual('mqtt/index'));
  for (const level of ['debug', 'warn'] as const) jest.spyOn(console, level).mockImplementation(() => {});
  Object.assign(process.env, { EXPO_PUBLIC_API_BASE_URL: `${server.url}/api` });
  const { Configuration } = require('~/common/configuration') as typeof import('~/common/configuration');
  await Configuration.init();
  const { Stores: AllStores } = require('~/stores') as typeof import('~/stores');
  const { states, services, mqttHandlers } = new AllStores();
  Object.assign(globalThis, { fetch: route });
  (require('mobx') as typeof import('mobx')).configure({ enforceActions: 'never' });
  (require('~/common/i18n') as typeof import('~/common/i18n')).default.init('en');

  const shownMessages: string[] = [];
  services.app.ui.setIndicatorRef({ alertMessage: (text) => shownMessages.push(text), onRemove() {} });
  Object.assign(states.auth, { token });
  Object.assign(states.user, { userId });
  Object.assign(states.app.device, { uniqueId: `device-${userId}-${faultsByToken.size}` });
  await services.app.initAPIGateway();
  await services.app.syncVariables();
  await services.user.loadUser();
  await mqttHandlers.init();
  await services.app.initMQTTGateway();
  await eventually(() => states.app.mqttStatus === 'connected');

  const { editableCopy } = require('~/stores/base') as typeof import('~/stores/base');
  const device: Device = {
    userId,
    states,
    services,
    shownMessages,
    networkFaults: fair,
    edit: (model, changes) => Object.assign(editableCopy(model!), changes),
    async close() {
      // Any further requests hang forever.
      device.networkFaults = () => new Promise(() => {});
      states.auth.token = null;
      await states.app.mqttGateway.disconnect();
    },
  };
  faultsByToken.set(`Bearer ${token}`, () => device.networkFaults);
  return device;
}
