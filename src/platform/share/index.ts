import { Platform, Share } from 'react-native';
import type { SharedPicture, SharedText, ShareOutcome } from './Shared';

export type { SharedPicture, SharedText, ShareOutcome } from './Shared';

/** Share targets that make no sense for an invitation. */
const excludedActivityTypes = [
  'AirDrop',
  'SaveToCameraRoll',
  'OpenInIBooks',
  'AddToReadingList',
  'AssignToContact',
].map((kind) => `com.apple.UIKit.activity.${kind}`);

const outcome = (action: string): ShareOutcome => (action === Share.dismissedAction ? 'cancelled' : 'shared');

export async function shareText({ title, message = '', url }: SharedText): Promise<ShareOutcome> {
  // Android ignores `url`, so it is appended to the message.
  const content =
    Platform.OS === 'android' && url
      ? { message: [message, url].filter(Boolean).join('\n') }
      : { message, url };
  const { action } = await Share.share(
    { title, ...content },
    { dialogTitle: title, subject: title, excludedActivityTypes },
  );
  return outcome(action);
}

export async function sharePicture({ uri, title, message }: SharedPicture): Promise<ShareOutcome> {
  if (Platform.OS === 'ios') {
    // Even an empty message would hide the apps that take only pictures.
    const { action } = await Share.share({ message: message || undefined, url: uri }, { subject: title });
    return outcome(action);
  }
  const { shareAsync } = await import('expo-sharing');
  await shareAsync(uri, { dialogTitle: title, mimeType: 'image/jpeg' });
  return 'shared';
}
