import { execFile, spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';

/** Android Studio does not add `adb` to the PATH. */
function findAdb(): string {
  const { ANDROID_HOME, ANDROID_SDK_ROOT, LOCALAPPDATA = '' } = process.env;
  const sdks = [
    ANDROID_HOME,
    ANDROID_SDK_ROOT,
    join(homedir(), 'Library/Android/sdk'),
    join(homedir(), 'Android/Sdk'),
    join(LOCALAPPDATA, 'Android/Sdk'),
  ];
  const sdk = sdks.find((each) => each && existsSync(join(each, 'platform-tools')));
  return sdk ? join(sdk, 'platform-tools', 'adb') : 'adb';
}

/**
 * Lets every Android phone on a cable reach ports of this machine as its own `localhost`, whenever it is plugged in.
 * Takes the phone's port and ours. Returns a function that stops this. Without `adb` it does nothing.
 */
export function forwardToPhones(ports: readonly (readonly [number, number])[]): () => void {
  const adb = findAdb();
  // Lists the phones again at each change.
  const tracker = spawn(adb, ['track-devices'], { stdio: ['ignore', 'pipe', 'ignore'] });
  tracker.on('error', () => {});
  tracker.stdout.on('data', () =>
    execFile(adb, ['devices'], (_error, list) => {
      for (const [, phone] of list.matchAll(/^(\S+)\tdevice$/gm))
        for (const [theirs, ours] of ports)
          execFile(adb, ['-s', phone!, 'reverse', `tcp:${theirs}`, `tcp:${ours}`], (error) => {
            if (error) console.error(`The Android phone ${phone} cannot reach port ${ours}.`, error.message);
          });
    }),
  );
  return () => tracker.kill();
}
