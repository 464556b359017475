import { Logger } from '~/common/logging';
import { type LocalsStorageKeys, Storage } from '~/common/storage';
import type { StoresStates } from '../StoresStates';
import type { BaseModel, ModelClass, Wire } from './model';

/** Base class of a domain's state: its observable cache, with lookups, merges and an offline copy. */
export class BaseState {
  readonly states: StoresStates;
  /** Whether the offline copy has been read; a state with a copy sets it false until then. */
  offlineLoaded = true;

  constructor(states: StoresStates) {
    this.states = states;
  }

  async init(): Promise<void> {}

  /** Clears all data of the signed-in user. */
  async reset(): Promise<void> {}

  async offlineSave(): Promise<void> {}

  async offlineLoad(): Promise<void> {
    this.offlineLoaded = true;
  }

  /**
   * Rebuilds from the stored copy. A damaged copy is dropped, so that it is not read again at every start.
   */
  protected restore<T>(key: LocalsStorageKeys, rebuild: (copy: T) => void): void {
    const copy = Storage.locals.peek<T | null>(key, null);
    if (copy === null) return;
    try {
      rebuild(copy);
    } catch (error) {
      Logger.warn('STORAGE', `dropped a damaged copy: ${key}`, error);
      Storage.locals.remove(key);
    }
  }

  /**
   * The models of a stored copy. Models read their records late, so after an update those that no longer fit are left
   * out here: they would crash a page.
   */
  protected restored<M extends BaseModel>(Model: ModelClass<M>, copies: readonly Wire[]): M[] {
    if (copies.includes(null!)) throw new TypeError('A record is missing');
    const models = copies.map((copy) => new Model(this.states, copy));
    return Storage.locals.hasUpdated ? models.filter((model) => model.isReadable) : models;
  }
}
