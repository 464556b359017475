import { Readable } from 'node:stream';
import type { AedesPacket } from 'aedes-packet';
import MemoryPersistence from 'aedes-persistence/asyncPersistence.js';
import { clock } from '../clock.ts';

const MOST = 500;
const DAY = 86400;

interface Waiting {
  packet: AedesPacket & { messageId?: number };
  at: number;
}
interface Receiver {
  id: string;
}
interface Queued {
  clientId: string;
}

/**
 * Queues messages for offline clients: up to 500 each, for up to a day. The oldest are dropped first. A client that has
 * received nothing for a day is forgotten, since each browser tab is a client of its own.
 */
export class MissedMessages extends MemoryPersistence {
  private waiting = new Map<string, Waiting[]>();
  /** Since when a client has not received its messages. */
  private behindSince = new Map<string, number>();

  /** Ends the client's subscriptions. The app subscribes again whenever it connects. */
  async forget(client: Receiver): Promise<void> {
    this.waiting.delete(client.id);
    this.behindSince.delete(client.id);
    await this.cleanSubscriptions(client as never);
  }

  private of(clientId: string): Waiting[] {
    const queue = this.waiting.get(clientId) ?? [];
    while (queue.length && queue[0]!.at <= clock.now() - DAY) queue.shift();
    this.waiting.set(clientId, queue);
    return queue;
  }

  override async outgoingEnqueue(to: Queued, packet: AedesPacket): Promise<void> {
    const { clientId } = to;
    const since = this.behindSince.get(clientId) ?? clock.now();
    if (since < clock.now() - DAY) return this.forget({ id: clientId });
    this.behindSince.set(clientId, since);
    const queue = this.of(clientId);
    queue.push({ packet: { ...packet }, at: clock.now() });
    if (queue.length > MOST) queue.shift();
  }

  override async outgoingEnqueueCombi(receivers: Queued[], packet: AedesPacket): Promise<void> {
    for (const receiver of receivers) await this.outgoingEnqueue(receiver, packet);
  }

  override async outgoingUpdate(client: Receiver, packet: Waiting['packet']): Promise<void> {
    const item = this.waiting
      .get(client.id)
      ?.find(
        ({ packet: held }) =>
          held.brokerId === packet.brokerId && held.brokerCounter === packet.brokerCounter,
      );
    // The message may have been dropped from the queue meanwhile. It is still sent.
    if (item) item.packet.messageId = packet.messageId;
  }

  override async outgoingClearMessageId(client: Receiver, packet: Waiting['packet']): Promise<AedesPacket> {
    this.behindSince.delete(client.id);
    const queue = this.waiting.get(client.id) ?? [];
    const index = queue.findIndex((item) => item.packet.messageId === packet.messageId);
    return (index < 0 ? undefined : queue.splice(index, 1)[0]!.packet) as AedesPacket;
  }

  /** Called when the client connects. */
  override outgoingStream(client: Receiver): Readable {
    this.behindSince.delete(client.id);
    return Readable.from(this.of(client.id).map((item) => item.packet));
  }
}
