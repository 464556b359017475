import { execFile } from 'node:child_process';
import { globSync } from 'node:fs';
import { join } from 'node:path';
import { promisify } from 'node:util';

type Kind = 'app' | 'blank';

const BLANK = { EXPO_OVERRIDE_METRO_CONFIG: 'tools/bench/metro.config.js' };
const HERMES: Record<string, string> = { darwin: 'osx-bin/hermesc', win32: 'win64-bin/hermesc.exe' };

export async function run(program: string, args: string[], more: object = {}): Promise<string> {
  const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', ...more };
  return (await promisify(execFile)(program, args, { env, maxBuffer: 2 ** 26 })).stdout;
}

function exportTo(folder: string, kind: Kind, options: string[]): Promise<string> {
  const args = ['node_modules/expo/bin/cli', 'export', '--output-dir', folder, ...options];
  return run(process.execPath, args, kind === 'blank' ? BLANK : {});
}

/** The production web build. Returns its folder. */
export async function webBuild(kind: Kind): Promise<string> {
  const folder = join('dist', `bench-web-${kind}`);
  await exportTo(`${folder}.new`, kind, ['-p', 'web']);
  await run(process.execPath, ['tools/compress.ts', folder]);
  return folder;
}

/** The JavaScript of an Android release, before Hermes compiles it. Returns the file. */
export async function androidBundle(kind: Kind): Promise<string> {
  const folder = join('dist', `bench-android-${kind}`);
  await exportTo(folder, kind, ['-p', 'android', '--no-bytecode', '--no-minify']);
  return globSync(join(folder, '_expo/static/js/android/*.js'))[0]!;
}

/** Compiles as a store's build does: optimised, with the debug data moved into a source map. Returns the file. */
export async function bytecode(bundle: string): Promise<string> {
  const compiler = join(
    'node_modules/hermes-compiler/hermesc',
    HERMES[process.platform] ?? 'linux64-bin/hermesc',
  );
  await run(compiler, ['-w', '-O', '-emit-binary', '-output-source-map', '-out', `${bundle}.hbc`, bundle]);
  return `${bundle}.hbc`;
}
