/*
 * Collects player ids for a short time, requests them in chunks of limited size, and writes the
 * answers into PlayersState. An id goes from wanted to underWay, and after a failed request on to
 * missed, where it waits for a later send. The add method starts the timer, send empties both
 * waiting sets, and request loads and merges one chunk.
 */
import { MOST_USER_IDS, type PlayerRecord } from 'contract';
import type { APIResponse } from '~/common/http';
import type { PlayersState } from './PlayersState';

/** Milliseconds within which people are asked for together. */
const WITHIN = 250;

export function inRequests(userIds: readonly number[]): (readonly number[])[] {
  const requests = [];
  // With a limit of 100, 250 ids would give chunks of 100, 100 and 50. An empty list gives no
  // chunks.
  for (let start = 0; start < userIds.length; start += MOST_USER_IDS)
    requests.push(userIds.slice(start, start + MOST_USER_IDS));
  return requests;
}

type Load = (userIds: readonly number[], hashes: readonly string[]) => Promise<APIResponse>;

/** Loads people by their ids, many at a time. Who could not be loaded goes with the next batch. */
export class PlayerBatches {
  private readonly state: PlayersState;
  private readonly load: Load;
  private readonly wanted = new Set<number>();
  private readonly underWay = new Set<number>();
  private readonly missed = new Set<number>();
  private isWaiting = false;

  constructor(state: PlayersState, load: Load) {
    this.state = state;
    this.load = load;
  }

  add(userIds: readonly number[]): void {
    // Skips id 0 and ids whose answer is still awaited.
    for (const userId of userIds) if (userId && !this.underWay.has(userId)) this.wanted.add(userId);
    if (!this.wanted.size || this.isWaiting) return;
    this.isWaiting = true;
    setTimeout(() => {
      this.isWaiting = false;
      void this.send();
    }, WITHIN);
  }

  /** The way to the server is open again. */
  retry(): void {
    this.add([...this.missed]);
  }

  private async send(): Promise<void> {
    // The set drops duplicates, which retry causes by copying missed into wanted.
    const userIds = [...new Set([...this.wanted, ...this.missed])];
    this.wanted.clear();
    this.missed.clear();
    await Promise.all(inRequests(userIds).map((some) => this.request(some)));
    void this.state.offlineSave();
  }

  private async request(userIds: readonly number[]): Promise<void> {
    for (const userId of userIds) this.underWay.add(userId);
    // Unknown players and empty hashes add nothing, so this list can be shorter than userIds.
    const hashes = userIds.flatMap((userId) => this.state.players.get(userId)?.basicHash || []);
    const { isSuccess, isOutdated, body } = await this.load(userIds, hashes);
    for (const userId of userIds) this.underWay.delete(userId);
    if (isOutdated) return;
    const players: PlayerRecord[] | undefined = body?.players;
    if (!isSuccess || !players) return userIds.forEach((userId) => this.missed.add(userId));
    this.state.merge(players);
    const changed = new Set(players.map(({ user_id }) => user_id));
    this.state.confirm(userIds.filter((userId) => !changed.has(userId)));
  }
}
