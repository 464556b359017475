import { computed, observableRef, runInAction } from 'mobx';
import type { Wire } from '../../base';
import type { StoresStates } from '../../StoresStates';
import { ChannelMessage, ChannelMessageStatus } from '../messaging/ChannelMessage';

/** One of thousands: its model is built when somebody first reads it. */
interface Held {
  record: Wire;
  model?: ChannelMessage;
}

/** Gives what the wire brought under a name, without building or observing anything. */
export type Read = (name: string) => any;

const readerOf =
  ({ record, model }: Held): Read =>
  (name) =>
    model ? model.brought(name) : record[name];
const timeOf = ({ record, model }: Held): number => (model ? model.brought('created_at') : record.created_at);
const newestFirst = (a: Held, b: Held) => timeOf(b) - timeOf(a);
const isUnsent = (held: Held) =>
  (readerOf(held)('status') ?? ChannelMessageStatus.Ready) !== ChannelMessageStatus.Ready;

/** What the device holds of a conversation, always in order. */
export class MessageHistory {
  /** Newest first; replaced whole when a message comes or goes. */
  @observableRef private accessor order: readonly Held[] = [];
  private readonly index = new Map<string, Held>();
  private readonly states: StoresStates;

  constructor(states: StoresStates) {
    this.states = states;
  }

  @computed({ keepAlive: true }) get all(): readonly ChannelMessage[] {
    return this.order.map(this.build);
  }

  get(id: string): ChannelMessage | undefined {
    // The list tells observers when a message comes or goes.
    void this.order;
    const held = this.index.get(id);
    return held && this.build(held);
  }

  has(id: string): boolean {
    void this.order;
    return this.index.has(id);
  }

  newest(isWanted: (read: Read) => boolean): ChannelMessage | undefined {
    const found = this.order.find((held) => isWanted(readerOf(held)));
    return found && this.build(found);
  }

  /** What this device has written and the server has not confirmed. */
  get unsent(): ChannelMessage[] {
    return this.order.filter(isUnsent).map(this.build);
  }

  private readonly build = (held: Held): ChannelMessage =>
    (held.model ??= new ChannelMessage(this.states, held.record));

  /** Takes over records of the server. Messages that were read stay the same objects. */
  merge(records: readonly (Wire | null | undefined)[]): void {
    let hasMoved = false;
    const news: Held[] = [];
    for (const record of records) {
      if (!record) continue;
      const held = this.index.get(record.message_id);
      if (held) {
        hasMoved ||= timeOf(held) !== record.created_at;
        if (held.model) held.model.parseJson(record);
        else held.record = record;
      } else {
        news.push({ record });
        this.index.set(record.message_id, news.at(-1)!);
      }
    }
    runInAction(() => {
      if (hasMoved) this.order = this.order.toSorted(newestFirst);
      if (news.length) this.insert(news.sort(newestFirst));
    });
  }

  /** A message of this device stands last, whatever the clocks say. */
  add(model: ChannelMessage): void {
    const held = { record: {}, model };
    this.index.set(model.messageId, held);
    runInAction(() => (this.order = [held, ...this.order]));
  }

  remove(id: string): void {
    const held = this.index.get(id);
    if (!held) return;
    this.index.delete(id);
    runInAction(() => (this.order = this.order.filter((other) => other !== held)));
  }

  /** The newest ones, and whatever is unsent, but for photos that never left the device. */
  copy(limit: number): Wire[] {
    const isKept = (held: Held, place: number) =>
      isUnsent(held) ? !this.build(held).attachments.some(({ isUnsent: stays }) => stays) : place < limit;
    return this.order.filter(isKept).map(({ record, model }) => model?.toJSON() ?? record);
  }

  /** A page of older ones is appended, a live one goes in front; only what lies between has to be searched. */
  private insert(news: readonly Held[]): void {
    const order = [...this.order];
    for (const held of news) {
      const place = placeFor(order, timeOf(held));
      if (place === order.length) order.push(held);
      else order.splice(place, 0, held);
    }
    this.order = order;
  }
}

/** Before the first one that is older. */
function placeFor(order: readonly Held[], time: number): number {
  let [from, to] = [0, order.length];
  if (to && timeOf(order[to - 1]!) >= time) return to;
  while (from < to) {
    const middle = (from + to) >> 1;
    if (timeOf(order[middle]!) < time) to = middle;
    else from = middle + 1;
  }
  return from;
}
