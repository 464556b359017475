import { TurboModuleRegistry } from 'react-native';
import type { TurboModule } from 'react-native';

interface SourceCode extends TurboModule {
  getConstants(): { scriptURL?: string | null };
}

/** Where the phone has the running program from: in development an address, in a store's build a file. */
const program = TurboModuleRegistry.get<SourceCode>('SourceCode')?.getConstants().scriptURL ?? '';

/** In development the machine that sends the program to the phone also runs the back end. */
const [, machine = 'localhost'] = /^https?:\/\/(\[[^\]]+\]|[^/:]+)/.exec(program) ?? [];

/** Where the back end stands when the build names no other. */
export const ownServer = `http://${machine}:8080`;
