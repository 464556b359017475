import { TurboModuleRegistry } from 'react-native';
import type { TurboModule } from 'react-native';

interface Networking extends TurboModule {
  clearCookies(done: (anyRemoved: boolean) => void): void;
}

/** Web views must not carry one user's session over to the next user. */
export function clearCookies(): Promise<void> {
  return new Promise((resolve) => {
    TurboModuleRegistry.getEnforcing<Networking>('Networking').clearCookies(() => resolve());
  });
}
