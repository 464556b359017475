/** Generates the native projects in a temporary folder, and reads what they ask of the system. */
import { spawnSync } from 'node:child_process';
import { cpSync, globSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';

const folder = mkdtempSync(join(tmpdir(), 'zumaro-prebuild-'));
const read = (pattern: string) => readFileSync(join(folder, globSync(pattern, { cwd: folder })[0]!), 'utf8');
const matches = (text: string, pattern: RegExp) =>
  Array.from(text.matchAll(pattern), ([, found]) => found!).sort();
let output: string;

beforeAll(() => {
  for (const file of ['app.json', 'app.config.js', 'package.json']) cpSync(file, join(folder, file));
  for (const name of ['assets', 'node_modules']) symlinkSync(resolve(name), join(folder, name), 'junction');
  const env = {
    ...process.env,
    CI: '1',
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
    EXPO_PUBLIC_WEB_BASE_URL: 'https://play.example.com',
  };
  const command = [resolve('node_modules/expo/bin/cli'), 'prebuild', '--no-install'];
  const run = spawnSync(process.execPath, command, { cwd: folder, env, encoding: 'utf8' });
  output = run.stdout + run.stderr;
  if (run.status !== 0) throw new Error(output);
}, 300_000);

afterAll(() => rmSync(folder, { recursive: true, force: true }));

test('no plugin warns about the configuration', () => expect(output).not.toMatch(/» (android|ios):/));

test('Android asks only for the permissions that the app uses', () => {
  const manifest = read('android/app/src/main/AndroidManifest.xml');
  expect(
    matches(manifest, /<uses-permission (?![^>]*tools:node="remove")[^>]*android\.permission\.(\w+)/g),
  ).toEqual([
    'ACCESS_COARSE_LOCATION',
    'ACCESS_FINE_LOCATION',
    'INTERNET',
    'MODIFY_AUDIO_SETTINGS',
    'READ_CALENDAR',
    'READ_EXTERNAL_STORAGE',
    'READ_MEDIA_VISUAL_USER_SELECTED',
    'VIBRATE',
    'WRITE_CALENDAR',
    'WRITE_EXTERNAL_STORAGE',
  ]);
});

test('iOS explains every permission in both languages', () => {
  const asked = matches(
    read('ios/*/Info.plist'),
    /<key>(\w+UsageDescription|ExpoLocationFullAccuracy)<\/key>/g,
  );
  expect(asked).toContain('NSCameraUsageDescription');
  for (const language of ['en', 'vi'])
    expect(matches(read(`ios/**/${language}.lproj/InfoPlist.strings`), /^"?(\w+)"? = /gm)).toEqual(asked);
});

test('shared links of the site open the app, and its other pages do not', () => {
  expect(read('ios/*/*.entitlements')).toContain('<string>applinks:play.example.com</string>');
  const [filter] = matches(
    read('android/app/src/main/AndroidManifest.xml'),
    /autoVerify="true"(.*?)<\/intent-filter>/gs,
  );
  expect(filter).toContain('android:host="play.example.com"');
  expect(matches(filter!, /pathPrefix="([^"]+)"/g)).toEqual([
    '/c/',
    '/channels/',
    '/clubs/',
    '/content/',
    '/m/',
    '/players/',
  ]);
});
