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
   * With the user it names the session in which the broker keeps what was missed. Two clients of one name would push each
   * other out.
   */
  deviceId: string;
  onMessageProcessed(message: MQTTMessage): void;
}

export type MQTTHandler<T extends MQTTMessageType> = (message: MQTTMessage<T>) => Promise<unknown> | void;

/** The app's one client of the broker through which the server tells what has changed. */
export class LiveClient {
  communityIds: readonly number[] = [];
  userId: number | null = null;
  token: string | null = null;

  private options: MQTTOptions | null = null;
  private client: MqttClient | null = null;
  /** The topics that this client has asked for. */
  private followed: readonly string[] = [];
  private readonly handlers = new Map<MQTTMessageType, MQTTHandler<any>[]>();
  /** Rises with every wish to connect or disconnect: a slow earlier one then gives up. */
  private wish = 0;

  /** Null forgets the user and connects to nothing. */
  async init(options: MQTTOptions | null): Promise<void> {
    this.options = options;
    this.userId = options?.userId ?? null;
    this.token = options?.token ?? null;
    await this.connect();
  }

  /** Several handlers may take one type of message. */
  register<T extends MQTTMessageType>(type: T, handler: MQTTHandler<T>): void {
    this.handlers.set(type, [...(this.handlers.get(type) ?? []), handler]);
  }

  async connect(): Promise<void> {
    const wish = ++this.wish;
    await this.close();
    const { options, userId, token } = this;
    if (!options?.uri || userId === null || !token) return;
    // Most of the first screens do without it, and it is as large as all of them.
    const { connect } = await import('mqtt');
    if (wish !== this.wish) return;
    this.client = connect(options.uri, this.credentials(options, userId, token));
    this.listen(this.client);
  }

  async disconnect(): Promise<void> {
    this.wish += 1;
    await this.close();
    await this.report('reset', {});
  }

  /** Follows the communities as they now are. */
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
      reconnectOnConnackError: true,
      // When the broker restarts, not everybody shall come back at the same moment.
      reconnectPeriod: 2000 + Math.random() * 3000,
    };
  }

  private listen(client: MqttClient): void {
    let isOpen = false;
    const report: typeof this.report = async (type, payload) => {
      if (client === this.client) await this.report(type, payload);
    };
    client.on('connect', () => {
      isOpen = true;
      // Whoever reloads now must not miss what changes meanwhile.
      void this.subscribe().then(() => report('connected', {}));
    });
    client.on('close', () => {
      if (isOpen) void report('connection_lost', {});
      isOpen = false;
    });
    client.on('reconnect', () => void report('reconnecting', {}));
    client.on('error', (error) => {
      const code = 'code' in error && typeof error.code === 'number' ? error.code : null;
      // The app tries again with a fresh token.
      if (BROKER_REFUSALS.includes(code)) client.end(true);
      void report('connection_error', { error_code: code });
    });
    client.on('message', (topic, bytes) => {
      if (client !== this.client) return;
      if (this.topics.includes(topic)) void this.receive(bytes.toString());
      // The broker remembers communities that the user has left while the app was closed.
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

  /** A handler that fails keeps the message neither from the others nor from the app bus. */
  private async deliver(message: MQTTMessage): Promise<void> {
    const run = async (handler: MQTTHandler<any>) => handler(message);
    const results = await Promise.allSettled((this.handlers.get(message.type) ?? []).map(run));
    for (const result of results)
      if (result.status === 'rejected') Logger.error('LIVE', message.type, result.reason);
    this.options?.onMessageProcessed(message);
  }
}

export const MQTTGateway = new LiveClient();
