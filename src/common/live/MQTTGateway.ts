import type { IClientOptions, MqttClient } from 'mqtt';
import { Logger } from '../logging';
import { generateUUID } from '../utilities/identifiers';
import { BROKER_REFUSALS, MQTTMessage, type MQTTMessageType, type MQTTPayloads } from './MQTTMessage';

export interface MQTTOptions {
  environment: string;
  /** The broker's address. */
  uri: string;
  userId: number;
  token: string;
  mqttUser: string;
  mqttPwd: string;
  /**
   * Together with the user id, identifies the persistent session in which the broker queues missed messages.
   * Two clients with the same id would disconnect each other.
   */
  deviceId: string;
  onMessageProcessed(message: MQTTMessage): void;
}

export type MQTTHandler<T extends MQTTMessageType> = (message: MQTTMessage<T>) => Promise<unknown> | void;

/** The app's only MQTT client. It receives the live updates that the server publishes. */
export class LiveClient {
  communityIds: readonly number[] = [];
  userId: number | null = null;
  token: string | null = null;

  private options: MQTTOptions | null = null;
  private client: MqttClient | null = null;
  /** The topics that this client has subscribed to. */
  private followed: readonly string[] = [];
  private readonly handlers = new Map<MQTTMessageType, MQTTHandler<any>[]>();
  /** Incremented on every connect or disconnect, so that a slower, earlier attempt aborts. */
  private connectionAttempt = 0;

  /** Passing null clears the user and disconnects. */
  async init(options: MQTTOptions | null): Promise<void> {
    this.options = options;
    this.userId = options?.userId ?? null;
    this.token = options?.token ?? null;
    await this.connect();
  }

  /** A message type can have several handlers. */
  register<T extends MQTTMessageType>(type: T, handler: MQTTHandler<T>): void {
    this.handlers.set(type, [...(this.handlers.get(type) ?? []), handler]);
  }

  async connect(): Promise<void> {
    const wish = ++this.connectionAttempt;
    await this.close();
    const { options, userId, token } = this;
    if (!options?.uri || userId === null || !token) return;
    // Loaded lazily: the library is as large as all the first screens, and most of them don't need it.
    const { connect } = await import('mqtt');
    if (wish !== this.connectionAttempt) return;
    this.client = connect(options.uri, this.credentials(options, userId, token));
    this.listen(this.client);
  }

  async disconnect(): Promise<void> {
    this.connectionAttempt += 1;
    await this.close();
    await this.report('reset', {});
  }

  /** Updates the subscriptions to match the current communities. */
  async subscribe(): Promise<void> {
    const { client, topics, followed } = this;
    if (!client?.connected) return;
    const left = followed.filter((topic) => !topics.includes(topic));
    if (left.length) client.unsubscribe(left);
    this.followed = topics;
    try {
      await client.subscribeAsync(topics, { qos: 1 });
    } catch (error) {
      Logger.warn('LIVE', 'could not subscribe', error);
    }
  }

  private get topics(): string[] {
    return [`users/${this.userId}`, ...this.communityIds.map((id) => `communities/${id}`)].map(
      (topic) => `${this.options?.environment}/${topic}`,
    );
  }

  private credentials(options: MQTTOptions, userId: number, token: string): IClientOptions {
    return {
      protocolVersion: 4,
      clientId: `${userId}-${options.deviceId}`,
      username: `${options.mqttUser}:${userId}`,
      password: `${options.mqttPwd}:${token}`,
      clean: false,
      resubscribe: false,
      // Proxies usually close a connection that was silent for a minute.
      keepalive: 30,
      reconnectOnConnackError: true,
      // Jitter, so that clients don't all reconnect at once after a broker restart.
      reconnectPeriod: 2000 + Math.random() * 3000,
    };
  }

  private listen(client: MqttClient): void {
    let isOpen = false;
    let wasConnected = false;
    const report: typeof this.report = async (type, payload) => {
      if (client === this.client) await this.report(type, payload);
    };
    client.on('connect', async ({ sessionPresent }) => {
      const hasLostSession = wasConnected && !sessionPresent;
      isOpen = wasConnected = true;
      // Subscribe first, so that listeners that reload on these events miss no update.
      await this.subscribe();
      await report('connected', {});
      if (hasLostSession) await report('messages_lost', {});
    });
    client.on('close', () => {
      if (isOpen) void report('connection_lost', {});
      isOpen = false;
    });
    client.on('reconnect', () => void report('reconnecting', {}));
    client.on('error', (error) => {
      const code = 'code' in error && typeof error.code === 'number' ? error.code : null;
      // The app reconnects with a fresh token.
      if (BROKER_REFUSALS.includes(code)) client.end(true);
      void report('connection_error', { error_code: code });
    });
    client.on('message', (topic, bytes) => {
      if (client !== this.client) return;
      if (this.topics.includes(topic)) void this.receive(bytes.toString());
      // The broker's session still has communities that the user left while the app was closed.
      else client.unsubscribe(topic);
    });
  }

  private async close(): Promise<void> {
    const { client } = this;
    this.client = null;
    await client?.endAsync(true);
  }

  private async receive(text: string): Promise<void> {
    try {
      const { id, type, payload } = JSON.parse(text);
      await this.deliver(new MQTTMessage(id, type, payload ?? {}));
    } catch (error) {
      Logger.warn('LIVE', 'unreadable message', text, error);
    }
  }

  private report<T extends MQTTMessageType>(type: T, payload: MQTTPayloads[T]): Promise<void> {
    return this.deliver(new MQTTMessage(generateUUID(), type, payload));
  }

  /** A handler that throws does not stop the message from reaching other handlers or the app bus. */
  private async deliver(message: MQTTMessage): Promise<void> {
    const run = async (handler: MQTTHandler<any>) => handler(message);
    const results = await Promise.allSettled((this.handlers.get(message.type) ?? []).map(run));
    for (const result of results)
      if (result.status === 'rejected') Logger.error('LIVE', message.type, result.reason);
    this.options?.onMessageProcessed(message);
  }
}

export const MQTTGateway = new LiveClient();
