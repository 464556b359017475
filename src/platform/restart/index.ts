import { reloadAppAsync } from 'expo';

/** Browsers can restart at another address. */
export const restartApp = (_address?: string): Promise<void> => reloadAppAsync();

/** An installed app has all of its code. */
export const shouldRestart = async (_error: unknown): Promise<boolean> => false;
