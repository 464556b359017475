/** Generates the native projects in a temporary folder, and reads what they ask of the system. */
import { spawnSync } from 'node:child_process';
import { cpSync, globSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';

/**
 * Returns the first group of each match, sorted, so that the order in a generated file does not
 * matter. Duplicates stay in. The pattern needs the g flag, or matchAll throws.
 */
const matches = (text: string, pattern: RegExp) =>
  Array.from(text.matchAll(pattern), ([, found]) => found!).sort();

/** A build with the given variables. */
class Project {
  /**
   * Made as soon as the object is, but empty until generate has run; the getters below read from
   * it and fail before that.
   */
  readonly folder = mkdtempSync(join(tmpdir(), 'zumaro-prebuild-'));
  output = '';

  constructor(private readonly variables: Record<string, string>) {}

  generate(): void {
    // Prebuild may rewrite package.json, so it works on copies, while the large folders are only
    // linked. The paths are relative, so the tests have to run from the root of the repository.
    for (const file of ['app.json', 'app.config.js', 'package.json']) cpSync(file, join(this.folder, file));
    for (const name of ['assets', 'node_modules'])
      symlinkSync(resolve(name), join(this.folder, name), 'junction');
    // Only this output is kept, for the test that looks for warnings of the plugins.
    this.output = this.run('expo/bin/cli', 'prebuild', '--no-install');
    // The native builds do this too, for the app to read.
    this.run('expo-constants/scripts/getAppConfig.js', this.folder, this.folder);
  }

  private run(script: string, ...args: string[]): string {
    // The project's own variables come last, so they win over those of the shell.
    const env = { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', ...this.variables };
    // The script is resolved against the current folder, not the temporary one in which it then
    // runs.
    const command = [resolve('node_modules', script), ...args];
    const run = spawnSync(process.execPath, command, { cwd: this.folder, env, encoding: 'utf8' });
    // The status is null if a signal ended the process, so that counts as a failure too.
    if (run.status !== 0) throw new Error(run.stdout + run.stderr);
    return run.stdout + run.stderr;
  }

  /**
   * Takes the first file that matches and throws if there is none. The stars stand for folders
   * that prebuild names after the app.
   */
  read(pattern: string): string {
    return readFileSync(join(this.folder, globSync(pattern, { cwd: this.folder })[0]!), 'utf8');
  }

  get manifest() {
    return this.read('android/app/src/main/AndroidManifest.xml');
  }
  get entitlements() {
    return matches(this.read('ios/*/*.entitlements'), /<key>(.+)<\/key>/g);
  }
  get permissions() {
    // The lookahead skips entries that are marked for removal, and [^>]* keeps the search within
    // one tag. Only the part after ".permission." is captured, so android.permission.INTERNET
    // gives INTERNET, and permissions from other packages are found as well.
    const asked = /<uses-permission (?![^>]*tools:node="remove")[^>]*\.permission\.(\w+)/g;
    return matches(this.manifest, asked);
  }
}

const SITE = { EXPO_PUBLIC_WEB_BASE_URL: 'https://play.example.com' };
const plain = new Project(SITE);
const complete = new Project({
  ...SITE,
  APP_ID: 'com.club.app',
  FREE_APPLE_TEAM: '1',
  ANDROID_MAPS_API_KEY: 'maps-key',
  // Any file: only the native build reads it.
  GOOGLE_SERVICES_FILE: resolve('package.json'),
  EXPO_PUBLIC_ADMOB_ANDROID_APP_ID: 'ca-app-pub-1~1',
  EXPO_PUBLIC_ADMOB_IOS_APP_ID: 'ca-app-pub-1~2',
  EXPO_PUBLIC_FACEBOOK_APP_ID: '1234',
});
/**
 * The tables of test.each are read before beforeAll runs, so they hold the projects themselves. A
 * test takes the output from its project only when it runs, and by then it is filled.
 */
const both = [
  ['without variables', plain],
  ['with every variable', complete],
] as const;

beforeAll(() => {
  plain.generate();
  complete.generate();
});

afterAll(() => {
  // Removing a folder this way deletes the links in it, but not the assets and node_modules that
  // they point to.
  for (const { folder } of [plain, complete]) rmSync(folder, { recursive: true, force: true });
});

test.each(both)('no plugin warns about the configuration, %s', (_, { output }) =>
  expect(output).not.toMatch(/» (android|ios):/),
);

test('Android asks only for the permissions that the app uses', () => {
  const used = [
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
  ];
  expect(plain.permissions).toEqual(used);
  // Sorted again because the list under test is: AD_ID belongs after the two ACCESS permissions,
  // not at the end.
  expect(complete.permissions).toEqual([...used, 'AD_ID'].sort());
});

test.each(both)('iOS explains every permission in both languages, %s', (_, project) => {
  // This list from Info.plist is the measure for both languages below: a text that is missing in
  // one of them fails, and so does one without a key here.
  const asked = matches(
    project.read('ios/*/Info.plist'),
    /<key>(\w+UsageDescription|ExpoLocationFullAccuracy)<\/key>/g,
  );
  // The store also refuses an upload without the texts of what only the included libraries could use.
  for (const name of ['Camera', 'Microphone', 'PhotoLibrary', 'PhotoLibraryAdd', 'RemindersFullAccess'])
    expect(asked).toContain(`NS${name}UsageDescription`);
  expect(asked.includes('NSUserTrackingUsageDescription')).toBe(project === complete);
  for (const language of ['en', 'vi'])
    expect(matches(project.read(`ios/**/${language}.lproj/InfoPlist.strings`), /^"?(\w+)"? = /gm)).toEqual(
      asked,
    );
});

test('shared links of the site open the app, and its other pages do not', () => {
  expect(plain.read('ios/*/*.entitlements')).toContain('<string>applinks:play.example.com</string>');
  // The s flag lets the dot cross line ends, and the lazy group stops at the first closing tag, so
  // hosts and paths of other filters stay out.
  const [filter] = matches(plain.manifest, /autoVerify="true"(.*?)<\/intent-filter>/gs);
  expect(filter).toContain('android:host="play.example.com"');
  // The whole list is compared, so a new kind of shared link has to be added here too, in sorted
  // order.
  expect(matches(filter!, /pathPrefix="([^"]+)"/g)).toEqual([
    '/c/',
    '/channels/',
    '/clubs/',
    '/content/',
    '/m/',
    '/players/',
    '/s/',
    '/vi/s/',
  ]);
});

// Only white space may stand between the two statements, so the link must be gone right before
// super.onCreate gets to see the intent.
test('an Android app that is restored forgets the link that once launched it', () =>
  expect(plain.read('android/**/MainActivity.kt')).toMatch(
    /if \(savedInstanceState != null .*\) intent\.data = null\s+super\.onCreate\(/,
  ));

test('both systems get the same app id', () => {
  for (const [project, id] of [
    [plain, 'com.example.zumaro'],
    [complete, 'com.club.app'],
  ] as const) {
    expect(project.read('ios/*.xcodeproj/project.pbxproj')).toContain(`PRODUCT_BUNDLE_IDENTIFIER = "${id}"`);
    expect(project.read('android/app/build.gradle')).toContain(`applicationId '${id}'`);
  }
});

test('a free Apple team signs no paid service, and the app knows', () => {
  expect(plain.entitlements).toEqual([
    'aps-environment',
    'com.apple.developer.applesignin',
    'com.apple.developer.associated-domains',
  ]);
  // This build has FREE_APPLE_TEAM set, which has to remove all three entitlements and not only
  // the sign-in.
  expect(complete.entitlements).toEqual([]);
  // Reads the configuration that the second script of generate has written, which is what the app
  // itself sees at run time.
  const hasAppleSignIn = (project: Project) => JSON.parse(project.read('app.config')).ios.usesAppleSignIn;
  expect([plain, complete].map(hasAppleSignIn)).toEqual([true, false]);
});

test('the app offers the map on Android only with a key', () => {
  const key = /android:name="com.google.android.geo.API_KEY" android:value="(.*?)"/g;
  expect([plain, complete].map(({ manifest }) => matches(manifest, key))).toEqual([[], ['maps-key']]);
  const hasMap = (project: Project) => JSON.parse(project.read('app.config')).extra.hasAndroidMap;
  // Without a key the entry has to be absent; false would not equal undefined here.
  expect([plain, complete].map(hasMap)).toEqual([undefined, true]);
});

test('an Android app can register for pushes only with the file of Firebase', () => {
  const usesFirebase = (project: Project) =>
    project.read('android/app/build.gradle').includes("apply plugin: 'com.google.gms.google-services'");
  expect([plain, complete].map(usesFirebase)).toEqual([false, true]);
  // The variable pointed to package.json, so finding the package's name in this file shows that
  // the given file was copied.
  expect(complete.read('android/app/google-services.json')).toContain('zumaro');
});

test('the tracking prompt is linked only with the ads', () => {
  for (const file of ['ios/Podfile', 'android/settings.gradle']) {
    // The dot does not cross a line end, so the exclusion and the package must share a line.
    // Packages are linked unless they are excluded, which is why the complete build must not
    // mention this one at all.
    expect(plain.read(file)).toMatch(/exclude.*expo-tracking-transparency/);
    expect(complete.read(file)).not.toContain('expo-tracking-transparency');
  }
});
