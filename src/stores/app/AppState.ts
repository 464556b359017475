import { computed, observable } from 'mobx';
import { Network } from '~/common/device';
import { MQTTGateway } from '~/common/live';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { clock, getCurrentTimestamp } from '~/common/time';
import { type AppPhase, appState } from '~/platform/app-state';
import { Device, type DeviceFacts, readInstallReferrer } from '~/platform/device';
import { AppBus } from './AppBus';
import { AppUIState } from './AppUIState';
import { ServerVariables, type VariableValues } from './ServerVariables';

export const ConnectionStatus = {
  Connected: 'connected',
  Reconnecting: 'reconnecting',
  NoInternet: 'no_internet',
} as const;
export type ConnectionStatus = (typeof ConnectionStatus)[keyof typeof ConnectionStatus];

/** App-wide state that belongs to no domain. */
export class AppState extends ServerVariables {
  readonly bus = new AppBus();
  readonly ui = new AppUIState(this.states);
  readonly mqttGateway = MQTTGateway;
  readonly device: DeviceFacts & { installReferrer?: string } = { ...Device };
  deviceType = Device.systemName.toLowerCase();

  /** The last connection status that the MQTT client reported. */
  @observable accessor mqttStatus: string | null = null;
  /** Startup has finished, and the first page has replaced the splash screen. */
  @observable accessor initialized = false;
  @observable accessor appState: AppPhase = appState.current();
  @observable accessor prevAppState: AppPhase = this.appState;
  /** For developers; never stored. */
  @observable accessor debug = { logs: [] as string[] };

  override async init(): Promise<void> {
    // Not awaited: the app store responds slowly, and only sign-in needs the referrer.
    void readInstallReferrer().then((referrer) => (this.device.installReferrer = referrer));
    await this.ui.init();
  }

  /** Updated on every ping, so that what reads `now` follows the time. */
  get currentTimestamp(): number {
    return clock.seconds;
  }
  set currentTimestamp(seconds: number) {
    clock.seconds = seconds;
  }

  /** Unix seconds. Its observers update on every ping: a row of a list should read `isPast` instead. */
  get now(): number {
    return Math.max(getCurrentTimestamp(), this.currentTimestamp);
  }

  /** Takes Unix seconds. Its observers update only once the time has passed. */
  isPast(time: number): boolean {
    return computed(() => time < this.now).get();
  }

  get connectionStatus(): ConnectionStatus {
    if (!Network.hasNetwork || Network.internetReachable === false) return ConnectionStatus.NoInternet;
    const isBroken = ['reconnecting', 'connection_lost', 'connection_error'].includes(this.mqttStatus ?? '');
    return isBroken ? ConnectionStatus.Reconnecting : ConnectionStatus.Connected;
  }

  override async offlineSave(): Promise<void> {
    Storage.locals.saveCopy(LocalsStorageKeys.AppState, () => this.variables);
  }

  override async offlineLoad(): Promise<void> {
    this.restore<VariableValues>(LocalsStorageKeys.AppState, (copy) => (this.variables = copy));
  }
}
