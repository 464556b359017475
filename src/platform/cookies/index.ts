import { TurboModuleRegistry } from 'react-native';
import type { TurboModule } from 'react-native';

interface Networking extends TurboModule {
  clearCookies(done: (anyRemoved: boolean) => void): void;
}

/** Web pages opened in the app must not know the next person who signs in. */
export function clearCookies(): Promise<void> {
  return new Promise((resolve) => {
    TurboModuleRegistry.getEnforcing<Networking>('Networking').clearCookies(() => resolve());
  });
}
