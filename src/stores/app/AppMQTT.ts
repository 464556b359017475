/*
 * Copies the gateway's connection events into the app's status, and reconnects with the current
 * credentials after the broker has refused the old ones.
 */
import { runInAction } from 'mobx';
import { BROKER_REFUSALS, type MQTTMessage } from '~/common/live';
import { timeout } from '~/common/utilities';
import { BaseMQTT } from '../base';

const NEXT_ATTEMPT = 5000;

/** Tracks the status of the MQTT connection. */
export class AppMQTT extends BaseMQTT {
  override async init(): Promise<void> {
    this.gateway.register('reconnecting', () => this.show('reconnecting'));
    this.gateway.register('connection_lost', () => this.show('connection_lost'));
    this.gateway.register('connected', () => this.show('connected'));
    this.gateway.register('reset', () => this.show(''));
    // Messages missed while offline are not repeated here, so the top page is resumed to catch up.
    this.gateway.register('messages_lost', () => this.states.navigation.top?.onResume());
    this.gateway.register('connection_error', (message) => this.onMQTTConnectionError(message));
  }

  private show(status: string): void {
    runInAction(() => (this.states.app.mqttStatus = status));
  }

  private async onMQTTConnectionError({ payload }: MQTTMessage<'connection_error'>): Promise<void> {
    const { app, auth, user } = this.states;
    // A fresh token may help.
    const isRefused = BROKER_REFUSALS.includes(payload.error_code);
    // Other errors, and refusals during startup or after signing out, only change the status.
    if (!isRefused || !app.initialized || !auth.isLoggedIn) return this.show('connection_error');
    await timeout(NEXT_ATTEMPT);
    // Checked after the five seconds, in which the user may have signed out or left the app.
    if (!auth.isLoggedIn || app.appState !== 'active') return;
    // Set before reconnecting, so that the new connection uses the token of this moment.
    this.gateway.userId = user.userId;
    this.gateway.token = auth.token;
    await this.gateway.disconnect();
    void this.gateway.connect();
  }
}
