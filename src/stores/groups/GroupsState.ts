import { normaliseCode } from 'contract';
import { computed, observable, observableRef, runInAction } from 'mobx';
import { compareNames } from '~/common/utilities';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { time } from '~/common/timings';
import { BaseState, type Wire } from '../base';
import { Group } from './Group';

/** The placeholder id of the draft club. */
export const NEW_CLUB = -1;

/** The cache of all clubs. */
export class GroupsState extends BaseState {
  /** In insertion order. Replaced when a club is added or removed. */
  @observableRef accessor groups: readonly Group[] = [];
  /** Clubs that the server was asked for and did not show to the user. */
  readonly hiddenIds = observable.set<number>();

  @computed({ keepAlive: true }) private get byId(): ReadonlyMap<number, Group> {
    return new Map(this.groups.map((group) => [group.rawValue('id'), group]));
  }

  /** All clubs except the draft. */
  @computed get known(): readonly Group[] {
    return this.groups.filter(({ id }) => id !== NEW_CLUB);
  }

  /** The user is invited, or has asked to join. */
  @computed get pendingGroups(): readonly Group[] {
    return this.known.filter((group) => group.isUserPending);
  }

  @computed get joinedGroups(): readonly Group[] {
    return this.known.filter((group) => group.isUserInGroup).toSorted((a, b) => compareNames(a.name, b.name));
  }

  /** The clubs in which the user has no membership. */
  @computed get communityGroups(): readonly Group[] {
    return this.known.filter(({ user }) => !user);
  }

  /** The id must be a number; route parameters are strings. */
  getByGroupId(id: number): Group | undefined {
    return this.byId.get(id);
  }

  getByRefCode(refCode: string): Group | undefined {
    const code = normaliseCode(refCode);
    return this.groups.find((group) => group.refCode === code);
  }

  /**
   * Merges server records. A cached club keeps its identity, and is fully updated only if its hash has
   * changed or `force` is set. Otherwise only its counts are.
   */
  @time('STATES: groups.merge')
  merge(records: readonly (Wire | null | undefined)[] = [], force = false): Group[] {
    const merged = runInAction(() => {
      const held = new Map(this.byId);
      const found: Group[] = [];
      for (const record of records) {
        if (!record) continue;
        if (record.deleted_at) {
          held.delete(record.id);
          continue;
        }
        const group = held.get(record.id) ?? new Group(this.states, record);
        if (!held.has(record.id)) held.set(record.id, group);
        else if (force || (record.hash && record.hash !== group.hash)) group.parseJson(record);
        else group.parseStatsJson(record);
        found.push(group);
      }
      this.hold(held);
      return found;
    });
    void this.offlineSave();
    return merged;
  }

  /** Re-indexes the clubs after the draft has received its id. */
  settleDraft(): void {
    this.groups = [...this.groups];
  }

  remove(id: number): void {
    if (!this.byId.has(id)) return;
    runInAction(() => (this.groups = this.groups.filter((group) => group.id !== id)));
    void this.offlineSave();
  }

  override async reset(): Promise<void> {
    runInAction(() => {
      this.groups = [];
      this.hiddenIds.clear();
    });
  }

  /** Saves the clubs in which the user has any membership, even a declined invitation. */
  override async offlineSave(): Promise<void> {
    Storage.locals.saveCopy(LocalsStorageKeys.GroupsState, () => ({
      groups: this.known.filter(({ user }) => user).map((group) => group.toJSON()),
    }));
  }

  @time('STATES: groups.offlineLoad')
  override offlineLoad(): Promise<void> {
    this.restore<{ groups?: Wire[] }>(LocalsStorageKeys.GroupsState, ({ groups }) => {
      if (!groups) return;
      const rebuilt = this.restored(Group, groups);
      runInAction(() => (this.groups = rebuilt));
    });
    return super.offlineLoad();
  }

  /** Notifies observers of the list only if a club was added or removed. */
  private hold(held: ReadonlyMap<number, Group>): void {
    const isSame = held.size === this.groups.length && this.groups.every(({ id }) => held.has(id));
    if (!isSame) this.groups = [...held.values()];
  }
}
