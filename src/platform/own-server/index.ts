import { TurboModuleRegistry } from 'react-native';
import type { TurboModule } from 'react-native';

interface SourceCode extends TurboModule {
  getConstants(): { scriptURL?: string | null };
}

/** Where the bundle was loaded from: a URL in development, a file in a release build. */
const program = TurboModuleRegistry.get<SourceCode>('SourceCode')?.getConstants().scriptURL ?? '';

/** In development, the machine that serves the bundle also runs the back end. */
const [, machine = 'localhost'] = /^https?:\/\/(\[[^\]]+\]|[^/:]+)/.exec(program) ?? [];

/** The default back end URL, used when the build configures none. */
export const ownServer = `http://${machine}:8080`;
