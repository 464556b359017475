import { APIGateway, type APIResponse } from '~/common/http';
import type { MQTTMessage } from '~/common/live';
import { Logger } from '~/common/logging';
import { BaseService } from '../base';

/** Connects the REST and MQTT gateways for the signed-in user. */
export class AppConnectionServices extends BaseService {
  /** The broker settings last passed to the MQTT client. Empty while it has no user. */
  private broker = '';

  async initAPIGateway(): Promise<void> {
    await APIGateway.init(this.states.auth.token, this.states.app.device.version);
    APIGateway.clearMiddlewares();
    APIGateway.registerMiddleware(this.handleExpiredSession);
  }

  private readonly handleExpiredSession = async ({ status }: APIResponse): Promise<void> => {
    const { app, auth } = this.states;
    if (status === 401 && auth.isLoggedIn && app.initialized) await this.services.auth.onSessionEnded();
  };

  async initMQTTGateway(): Promise<void> {
    const { app, auth, user } = this.states;
    if (auth.token === null || user.userId === null) return;
    this.broker = this.brokerNow;
    app.mqttGateway.communityIds = user.communityIds;
    const options = {
      environment: app.environment,
      uri: app.mqttUri,
      userId: user.userId,
      token: auth.token,
      mqttUser: app.mqttClientUser,
      mqttPwd: app.mqttClientPwd,
      deviceId: app.device.runningId,
      onMessageProcessed: (message: MQTTMessage) => void app.bus.emit(`mqtt/${message.type}`, message),
    };
    try {
      await app.mqttGateway.init(options);
      // A push can launch the app in the background, where it needs no live updates.
      if (app.appState === 'background') await app.mqttGateway.disconnect();
    } catch (error) {
      // The app works without live updates; the next return to the foreground tries again.
      Logger.warn('LIVE', error);
    }
  }

  /**
   * Reconnects if the broker changed. The first start after an install or update connects before its address
   * is known.
   */
  async followBroker(): Promise<void> {
    if (this.broker && this.broker !== this.brokerNow) await this.initMQTTGateway();
  }

  followCommunities(): void {
    const { app, user } = this.states;
    if (!this.broker) return;
    app.mqttGateway.communityIds = user.communityIds;
    app.mqttGateway.subscribe();
  }

  /** Disconnects and clears the credentials, unlike the temporary disconnect in the background. */
  async forgetUser(): Promise<void> {
    // The farewell to a deleted account stays open, although the server refuses the account's pings.
    APIGateway.clearMiddlewares();
    this.broker = '';
    const { mqttGateway } = this.states.app;
    await mqttGateway.init(null);
    await mqttGateway.disconnect();
  }

  private get brokerNow(): string {
    const { environment, mqttUri, mqttClientUser, mqttClientPwd } = this.states.app;
    return JSON.stringify([environment, mqttUri, mqttClientUser, mqttClientPwd]);
  }
}
