import { CommunitiesStorage } from './CommunitiesStorage';
import { LocalsStorage } from './LocalsStorage';
import { SportsStorage } from './SportsStorage';

/** What is at hand without asking the server. */
export const Storage = {
  locals: LocalsStorage,
  sports: SportsStorage,
  communities: CommunitiesStorage,

  /** Takes the app's version with its build number. */
  init: (version: string) => LocalsStorage.init(version),
};

export { LocalsStorage } from './LocalsStorage';
export { LocalsStorageKeys } from './LocalsStorageKeys';
