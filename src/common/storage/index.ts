import { CommunitiesStorage } from './CommunitiesStorage';
import { LocalsStorage } from './LocalsStorage';
import { SportsStorage } from './SportsStorage';

/** Data that is available without a request. */
export const Storage = {
  locals: LocalsStorage,
  sports: SportsStorage,
  communities: CommunitiesStorage,

  /** Takes the app's version with its build number. */
  init: (version: string) => LocalsStorage.init(version),
};

export { LocalsStorage } from './LocalsStorage';
export { LocalsStorageKeys } from './LocalsStorageKeys';
