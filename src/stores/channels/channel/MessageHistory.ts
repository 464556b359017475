import { observableRef, runInAction } from 'mobx';
import type { Wire } from '../../base';
import type { StoresStates } from '../../StoresStates';
import { ChannelMessage, ChannelMessageStatus } from '../messaging/ChannelMessage';

/** Read from the record: reading the field would make each of thousands of messages observable. */
const timeOf = (message: ChannelMessage): number => message.brought('created_at') ?? 0;
export const isUnsent = (message: ChannelMessage): boolean =>
  (message.brought('status') ?? ChannelMessageStatus.Ready) !== ChannelMessageStatus.Ready;

/** What the device holds of a conversation, always in order. */
export class MessageHistory {
  /** Newest first; replaced whole at each change. */
  @observableRef accessor all: readonly ChannelMessage[] = [];
  private readonly index = new Map<string, ChannelMessage>();
  private readonly states: StoresStates;

  constructor(states: StoresStates) {
    this.states = states;
  }

  get byId(): ReadonlyMap<string, ChannelMessage> {
    // The list tells observers when a message comes or goes.
    void this.all;
    return this.index;
  }

  /** Takes over records of the server and gives their messages back, newest first. Held ones stay the same objects. */
  merge(records: readonly (Wire | null | undefined)[]): ChannelMessage[] {
    let hasMoved = false;
    const news: ChannelMessage[] = [];
    const merged = records.flatMap((record) => {
      if (!record) return [];
      const held = this.index.get(record.message_id);
      if (!held) {
        const message = new ChannelMessage(this.states, record);
        this.index.set(record.message_id, message);
        news.push(message);
        return [message];
      }
      const before = timeOf(held);
      held.parseJson(record);
      hasMoved ||= timeOf(held) !== before;
      return [held];
    });
    runInAction(() => {
      if (hasMoved) this.all = this.all.toSorted(newestFirst);
      if (news.length) this.insert(news.sort(newestFirst));
    });
    return merged.sort(newestFirst);
  }

  /** A message of this device, which stands last, whatever the clocks say. */
  add(message: ChannelMessage): void {
    this.index.set(message.messageId, message);
    runInAction(() => (this.all = [message, ...this.all]));
  }

  remove(id: string): void {
    const message = this.index.get(id);
    if (!message) return;
    this.index.delete(id);
    runInAction(() => (this.all = this.all.filter((other) => other !== message)));
  }

  /** A page of older ones is appended, a live one goes in front; only what lies between has to be searched. */
  private insert(news: readonly ChannelMessage[]): void {
    const all = [...this.all];
    for (const message of news) {
      const place = placeFor(all, timeOf(message));
      if (place === all.length) all.push(message);
      else all.splice(place, 0, message);
    }
    this.all = all;
  }
}

const newestFirst = (a: ChannelMessage, b: ChannelMessage) => timeOf(b) - timeOf(a);

/** Before the first one that is older. */
function placeFor(all: readonly ChannelMessage[], time: number): number {
  let [from, to] = [0, all.length];
  if (to && timeOf(all[to - 1]!) >= time) return to;
  while (from < to) {
    const middle = (from + to) >> 1;
    if (timeOf(all[middle]!) < time) to = middle;
    else from = middle + 1;
  }
  return from;
}
