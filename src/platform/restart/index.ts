import { reloadAppAsync } from 'expo';

/** Runs the whole program anew. */
export const restartApp = (): Promise<void> => reloadAppAsync();
