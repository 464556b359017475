/*
 * Checks `forwardToPhones` against a fake `adb`, a shell script in a temporary SDK folder that
 * appends its other calls to a file. The test waits for the expected number of calls, stops the
 * forwarding and compares them.
 */
import { chmodSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { forwardToPhones } from './androidPhones';

const sdk = mkdtempSync(join(tmpdir(), 'zumaro-sdk-'));
const calls = join(sdk, 'calls');

/** Reports two phones that are ready, and one whose owner has not yet allowed it. */
const ADB = `#!/bin/sh
case "$1" in
  track-devices) printf '0015R5CT\\tdevice\\n'; exec sleep 30 ;;
  devices) printf 'List of devices attached\\nR5CT\\tdevice\\n192.168.1.7:5555\\tdevice\\nPIXEL\\tunauthorized\\n' ;;
  *) echo "$@" >> '${calls}' ;;
esac
`;

afterAll(() => rmSync(sdk, { recursive: true }));

test('phones that are plugged in reach the given ports as their own', async () => {
  mkdirSync(join(sdk, 'platform-tools'));
  writeFileSync(join(sdk, 'platform-tools', 'adb'), ADB);
  chmodSync(join(sdk, 'platform-tools', 'adb'), 0o755);
  // The file must exist before the first read. While empty it counts as one line, still below 4.
  writeFileSync(calls, '');
  // `findAdb` tries `ANDROID_HOME` first, so the fake wins over an installed SDK.
  jest.replaceProperty(process, 'env', { ...process.env, ANDROID_HOME: sdk });

  const stop = forwardToPhones([
    [8080, 9000],
    [8081, 9001],
  ]);
  // Sorted, because the calls run at the same time and may finish in any order.
  const made = () => readFileSync(calls, 'utf8').trim().split('\n').sort();
  // Two ready phones times two ports make four calls; the unauthorized phone adds none.
  while (made().length < 4) await new Promise((resolve) => setTimeout(resolve, 20));
  stop();
  expect(made()).toEqual([
    '-s 192.168.1.7:5555 reverse tcp:8080 tcp:9000',
    '-s 192.168.1.7:5555 reverse tcp:8081 tcp:9001',
    '-s R5CT reverse tcp:8080 tcp:9000',
    '-s R5CT reverse tcp:8081 tcp:9001',
  ]);
});
