import type { LivePayloads } from 'contract';

/** The broker's return codes for bad credentials and for an unauthorised client. */
export const BROKER_REFUSALS: readonly (number | null)[] = [4, 5];

type NoPayload = Record<string, never>;

/** The client's own connection events. */
interface ConnectionPayloads {
  connected: NoPayload;
  connection_lost: NoPayload;
  /** Connected again, but the broker has restarted and kept no messages. */
  messages_lost: NoPayload;
  reconnecting: NoPayload;
  /** The broker's return code; null if it did not respond. */
  connection_error: { error_code: number | null };
  /** Disconnected on purpose: there is no status to show. */
  reset: NoPayload;
}

export type MQTTPayloads = LivePayloads & ConnectionPayloads;
export type MQTTMessageType = keyof MQTTPayloads;

/** A live update from the server, or a connection event. */
export class MQTTMessage<T extends MQTTMessageType = MQTTMessageType> {
  readonly id: string;
  readonly type: T;
  readonly payload: MQTTPayloads[T];

  constructor(id: string, type: T, payload: MQTTPayloads[T]) {
    this.id = id;
    this.type = type;
    this.payload = payload;
  }
}
