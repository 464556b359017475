import type { PlayerRecord } from 'contract';
import { runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { getCurrentTimestamp } from '~/common/time';
import { time } from '~/common/timings';
import { Debouncer } from '~/common/utilities';
import { BaseState, type Wire } from '../base';
import { Player } from './Player';

/** The maximum number of players in the offline copy, most recently seen first. */
const KEPT = 300;
/** The offline copy keeps only players loaded within this many seconds. */
const KEPT_SECONDS = 14 * 86_400;

/** The fields that `basic_hash` covers. */
const BASICS = [
  'user_id',
  'basic_hash',
  'name',
  'username',
  'bio',
  'gender',
  'age_group',
  'image_url',
  'status',
  'last_seen',
  'community_ids',
  'sport_level_ids',
  'sport_position_ids',
];

/** The cache of all players. A lookup returns a placeholder immediately, which is filled in once it loads. */
export class PlayersState extends BaseState {
  override offlineLoaded = false;
  /** Not observable: views observe the players themselves, which keep their identity. */
  readonly players = new Map<number, Player>();
  /** The ids that were looked up and are not loaded yet. */
  readonly pendingUserIds = new Set<number>();
  /** The players of the offline copy that were not looked up yet. */
  private readonly restoredUserIds = new Set<number>();
  private readonly announcement = new Debouncer(() => this.states.app.bus.emit('sync_pending_players'), 0);

  /** Null only for an invalid user id. */
  getByUserId(id: number | string | null | undefined): Player | null {
    const userId = Number(id);
    if (!(userId > 0)) return null;
    const held = this.players.get(userId);
    // A restored player may be out of date, so the first lookup also refreshes it.
    if (!held || this.restoredUserIds.delete(userId)) this.queue(userId);
    return held ?? this.take({ user_id: userId });
  }

  getByUserIds(ids: readonly number[]): Player[] {
    return ids.map((id) => this.getByUserId(id)).filter((player) => player !== null);
  }

  /** Views look players up during render, so the load is triggered asynchronously. */
  private queue(userId: number): void {
    this.pendingUserIds.add(userId);
    this.announcement.call();
  }

  /** Merges server records. */
  @time('STATES: players.merge')
  merge(records: readonly PlayerRecord[]): Player[] {
    return runInAction(() => records.map((record) => this.take({ ...record, loaded: true })));
  }

  /** Marks these players as loaded and unchanged. */
  confirm(userIds: readonly number[]): void {
    runInAction(() => {
      for (const userId of userIds) {
        const player = this.players.get(userId);
        if (!player) continue;
        player.loaded = true;
        player.lastRetrieved = getCurrentTimestamp();
      }
    });
  }

  private take(record: Wire): Player {
    const player = this.players.get(record.user_id)?.parseJson(record) ?? new Player(this.states, record);
    player.lastRetrieved = getCurrentTimestamp();
    this.players.set(record.user_id, player);
    return player;
  }

  override async reset(): Promise<void> {
    this.players.clear();
    this.pendingUserIds.clear();
    this.restoredUserIds.clear();
  }

  override async offlineSave(): Promise<void> {
    Storage.locals.saveCopy(LocalsStorageKeys.PlayersState, () => {
      const since = getCurrentTimestamp() - KEPT_SECONDS;
      const players = [...this.players.values()]
        .filter(({ lastRetrieved }) => lastRetrieved > since)
        .toSorted((a, b) => b.lastSeen - a.lastSeen)
        .slice(0, KEPT);
      return { players: players.map((player) => pick(player, BASICS)) };
    });
  }

  @time('STATES: players.offlineLoad')
  override offlineLoad(): Promise<void> {
    this.restore<{ players: Wire[] }>(LocalsStorageKeys.PlayersState, ({ players }) =>
      runInAction(() => {
        for (const copy of players) {
          // Data loaded since startup is newer and more complete than the copy.
          if (this.players.get(copy.user_id)?.loaded) continue;
          this.take(copy);
          this.restoredUserIds.add(copy.user_id);
        }
      }),
    );
    return super.offlineLoad();
  }
}

const pick = (player: Player, names: readonly string[]): Wire =>
  Object.fromEntries(names.map((name) => [name, player.rawValue(name)]));
