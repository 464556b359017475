import { execFileSync } from 'node:child_process';
import { globSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Row } from './table.ts';

const BLANK = { EXPO_OVERRIDE_METRO_CONFIG: 'tools/bench/metro.config.js' };

function run(args: string[], more: object = {}): void {
  const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', ...more };
  execFileSync(process.execPath, args, { env, stdio: ['ignore', 'ignore', 'inherit'] });
}

/** Exports a release build of the app or the blank app, and returns its folder. */
export function exported(platform: 'web' | 'android', kind: 'app' | 'blank'): string {
  const folder = join('dist', kind === 'app' ? platform : `blank-${platform}`);
  // With a source map, Hermes moves the debug data out of the bytecode, as in a store's build.
  const options = ['-p', platform, '--output-dir', folder, ...(platform === 'web' ? [] : ['--source-maps'])];
  run(['node_modules/expo/bin/cli', 'export', ...options], kind === 'blank' ? BLANK : {});
  if (platform === 'web') run(['tools/compress.ts', folder]);
  return folder;
}

const filesIn = (folder: string, pattern: string) => globSync(join(folder, '_expo/static/js', pattern));

/** The scripts of the page, and the larger of the languages, since nothing shows without one. */
function webEntry(folder: string): number {
  const gzipped = (file: string) => gzipSync(readFileSync(file)).length / 1024;
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  const scripts = [...page.matchAll(/<script src="([^"]+)"/g)].map(([, path]) =>
    gzipped(join(folder, path!)),
  );
  const language = Math.max(0, ...filesIn(folder, 'web/texts-*.js').map(gzipped));
  return scripts.reduce((sum, size) => sum + size, language);
}

export const webSize = (app: string, blank: string): Row => ({
  what: 'Web entry with one language, gzipped',
  unit: 'KB',
  value: webEntry(app),
  against: [webEntry(blank), 'a blank app'],
  target: 5,
});

export function bytecodeSize(): Row {
  const size = (kind: 'app' | 'blank') =>
    statSync(filesIn(exported('android', kind), 'android/*.hbc')[0]!).size / 2 ** 20;
  const what = 'Hermes bytecode without debug data';
  return { what, unit: 'MB', value: size('app'), against: [size('blank'), 'a blank app'], target: 7 };
}
