import { getInstallReferrerAsync, nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { randomUUID } from 'expo-crypto';
import { designName, isDevice, modelId, modelName, osName } from 'expo-device';
import { AFTER_FIRST_UNLOCK, getItem, setItem } from 'expo-secure-store';
import { Platform } from 'react-native';
import type { DeviceFacts } from './DeviceFacts';

export type { DeviceFacts } from './DeviceFacts';

const ID_NAME = 'zumaro.installation';

/** Survives a sign-out, which clears the app's own storage. */
function installationId(): string {
  const options = { keychainAccessible: AFTER_FIRST_UNLOCK };
  const known = getItem(ID_NAME, options);
  if (known) return known;
  const id = randomUUID();
  setItem(ID_NAME, id, options);
  return id;
}

const installation = installationId();
const version = nativeApplicationVersion ?? '';
const buildNumber = nativeBuildVersion ?? '';

export const Device: DeviceFacts = {
  deviceId: modelId ?? designName ?? 'unknown',
  uniqueId: installation,
  runningId: installation,
  version,
  buildNumber,
  readableVersion: `${version}.${buildNumber}`,
  systemName: osName ?? Platform.OS,
  deviceModel: modelName ?? 'unknown',
  isEmulator: !isDevice,
};

/** Who invited this user, as "source,id". Only Android's store provides it. */
export async function readInstallReferrer(): Promise<string | undefined> {
  if (Platform.OS !== 'android') return undefined;
  // The store also reports installs without an invitation, in a different format.
  const referrer = await getInstallReferrerAsync().catch(() => '');
  return referrer.includes(',') ? referrer : undefined;
}
