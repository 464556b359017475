import { computed, observableRef, runInAction } from 'mobx';
import type { Wire } from '../../base';
import type { StoresStates } from '../../StoresStates';
import { ChannelMessage, ChannelMessageStatus } from '../messaging/ChannelMessage';

/** A chat can have thousands of messages, so each model is built on first access. */
interface Held {
  record: Wire;
  model?: ChannelMessage;
}

/** Reads a raw wire value by name, without building a model or observing it. */
export type Read = (name: string) => any;

const readerOf =
  ({ record, model }: Held): Read =>
  (name) =>
    model ? model.rawValue(name) : record[name];
const timeOf = ({ record, model }: Held): number =>
  model ? model.rawValue('created_at') : record.created_at;
const newestFirst = (a: Held, b: Held) => timeOf(b) - timeOf(a);
const isUnsent = (held: Held) =>
  (readerOf(held)('status') ?? ChannelMessageStatus.Ready) !== ChannelMessageStatus.Ready;

/** The cached messages of a chat, kept sorted. */
export class MessageHistory {
  /** Newest first. Replaced when a message is added or removed. */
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
    // Reading `order` makes this lookup observable.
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

  /** Local messages that the server has not confirmed. */
  get unsent(): ChannelMessage[] {
    return this.order.filter(isUnsent).map(this.build);
  }

  private readonly build = (held: Held): ChannelMessage =>
    (held.model ??= new ChannelMessage(this.states, held.record));

  /** Merges server records. Models that were already built keep their identity. */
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

  /** Adds a local message as the newest, regardless of its timestamp. */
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

  /** The newest messages and all unsent ones. */
  copy(limit: number): Wire[] {
    const isKept = (held: Held, place: number) => place < limit || isUnsent(held);
    return this.order.filter(isKept).map(({ record, model }) => model?.toJSON() ?? record);
  }

  /** Inserts new messages in sorted position. A page of older ones is appended without a search. */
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

/** Binary search for the index of the first older message. */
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
