import { execFileSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';

export const root = join(import.meta.dirname, '..', '..');
const BLANK = { EXPO_OVERRIDE_METRO_CONFIG: 'tools/bench/metro.config.js' };

/** Exports the app to where the back end serves it from, or in its place the blank one, and gives the folder. */
export function exported(platform: 'web' | 'android', kind: 'app' | 'blank'): string {
  const folder = join(root, 'dist', kind === 'app' ? platform : `blank-${platform}`);
  const expo = join(root, 'node_modules/expo/bin/cli');
  const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', ...(kind === 'blank' && BLANK) };
  execFileSync(process.execPath, [expo, 'export', '-p', platform, '--output-dir', folder], {
    cwd: root,
    env,
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  return folder;
}

/** What a browser loads before it draws anything, packed as servers send it. */
export function webEntry(folder: string): number {
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  const scripts = [...page.matchAll(/<script src="([^"]+)"/g)].map(([, path]) => join(folder, path!));
  return scripts.reduce((sum, path) => sum + gzipSync(readFileSync(path)).length, 0);
}

/** What a phone loads at the start. */
export function bytecode(folder: string): number {
  const place = join(folder, '_expo/static/js/android');
  if (!existsSync(place)) throw new Error(`No bundle in ${folder}`);
  return Math.max(...readdirSync(place).map((name) => statSync(join(place, name)).size));
}
