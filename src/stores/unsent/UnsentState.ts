import { observableRef, runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { BaseState } from '../base';

/** The service that sends a kind of change also decides what is stored of it. */
export type UnsentKind = 'matchResult' | 'meetAnswer' | 'setPoints';
type Copy = readonly (readonly [key: string, change: unknown])[];

/**
 * What the user has changed and the server hasn't confirmed, by kind and id. Each change is written to the device at
 * once, since people often close the app right after a tap, and is sent at the next start or return of the connection.
 */
export class UnsentState extends BaseState {
  @observableRef private accessor changes: ReadonlyMap<string, unknown> = new Map();

  get isEmpty(): boolean {
    return !this.changes.size;
  }

  get<Change>(kind: UnsentKind, id: string | number): Change | undefined {
    return this.changes.get(keyOf(kind, id)) as Change | undefined;
  }

  /** By id, the oldest first. */
  all<Change>(kind: UnsentKind): (readonly [id: string, change: Change])[] {
    const start = keyOf(kind, '');
    return [...this.changes].flatMap(([key, change]) =>
      key.startsWith(start) ? [[key.slice(start.length), change as Change] as const] : [],
    );
  }

  /** Replaces the last change with this id. */
  keep(kind: UnsentKind, id: string | number, change: unknown): void {
    this.write(new Map(this.changes).set(keyOf(kind, id), change));
  }

  drop(kind: UnsentKind, id: string | number): void {
    const left = new Map(this.changes);
    if (left.delete(keyOf(kind, id))) this.write(left);
  }

  private write(changes: ReadonlyMap<string, unknown>): void {
    // After a sign-out the storage may belong to the next user.
    if (!this.states.auth.isLoggedIn) return;
    runInAction(() => (this.changes = changes));
    Storage.locals.put(LocalsStorageKeys.UnsentState, changes.size ? [...changes] : null);
  }

  override async reset(): Promise<void> {
    this.changes = new Map();
  }

  override async offlineLoad(): Promise<void> {
    this.restore<Copy>(LocalsStorageKeys.UnsentState, (copy) =>
      runInAction(() => (this.changes = new Map(copy))),
    );
    return super.offlineLoad();
  }
}

const keyOf = (kind: UnsentKind, id: string | number) => `${kind}.${id}`;
