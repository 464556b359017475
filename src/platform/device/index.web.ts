/*
 * Describes the browser in the same terms as a phone, with fixed values where a page has no
 * equivalent.
 */
import Constants from 'expo-constants';
import type { DeviceFacts } from './DeviceFacts';
import { persistentId, tabId } from './persistentId';

export type { DeviceFacts } from './DeviceFacts';

const version = Constants.expoConfig?.version ?? '';

export const Device: DeviceFacts = {
  deviceId: 'browser',
  // A getter, so the stored id is looked up on use and not on import.
  get uniqueId() {
    return persistentId('zumaro-installation');
  },
  runningId: tabId(),
  version,
  buildNumber: '0',
  readableVersion: `${version}.0`,
  systemName: 'Web',
  deviceModel: 'Browser',
  isEmulator: false,
};

/** Who invited this user, as "source,id", from the invitation link. */
export async function readInstallReferrer(): Promise<string | undefined> {
  // `?ref=mail,42` gives "mail,42", while `?ref=mail` gives undefined.
  const referrer = new URLSearchParams(window.location.search).get('ref');
  return referrer?.includes(',') ? referrer : undefined;
}
