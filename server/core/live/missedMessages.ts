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

/** Queues messages for offline clients: up to 500 each, for up to a day. The oldest are dropped first. */
export class MissedMessages extends MemoryPersistence {
  private waiting = new Map<string, Waiting[]>();

  private of(clientId: string): Waiting[] {
    const fresh = (this.waiting.get(clientId) ?? []).filter((item) => item.at > clock.now() - DAY);
    this.waiting.set(clientId, fresh);
    return fresh;
  }

  override async outgoingEnqueue(to: Queued, packet: AedesPacket): Promise<void> {
    const queue = this.of(to.clientId);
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
    const queue = this.waiting.get(client.id) ?? [];
    const index = queue.findIndex((item) => item.packet.messageId === packet.messageId);
    return (index < 0 ? undefined : queue.splice(index, 1)[0]!.packet) as AedesPacket;
  }

  override outgoingStream(client: Receiver): Readable {
    return Readable.from(this.of(client.id).map((item) => item.packet));
  }
}
