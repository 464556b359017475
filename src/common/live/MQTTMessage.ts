import type { LivePayloads } from 'contract';

/** The broker's codes for a user or a session that it does not know. */
export const BROKER_REFUSALS: readonly (number | null)[] = [4, 5];

type NoPayload = Record<string, never>;

/** What the client reports of its own connection. */
interface ConnectionPayloads {
  connected: NoPayload;
  connection_lost: NoPayload;
  reconnecting: NoPayload;
  /** The broker's code; null when it has not answered. */
  connection_error: { error_code: number | null };
  /** Disconnected on purpose: there is no status to show. */
  reset: NoPayload;
}

export type MQTTPayloads = LivePayloads & ConnectionPayloads;
export type MQTTMessageType = keyof MQTTPayloads;

/** Something that changed on the server, or in the connection to it. */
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
