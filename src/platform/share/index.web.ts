/*
 * Shares through the browser's share sheet if it accepts the data, and otherwise copies the text
 * or downloads the picture. The outcome tells the caller which of these happened.
 */
import { download } from '../browser/download';
import { copyText } from '../clipboard';
import type { SharedPicture, SharedText, ShareOutcome } from './Shared';

export type { SharedPicture, SharedText, ShareOutcome } from './Shared';

async function openSheet(data: ShareData): Promise<ShareOutcome> {
  try {
    await navigator.share(data);
    return 'shared';
  } catch (error) {
    // Closing the sheet rejects with `AbortError`, which is a choice and not a failure.
    if (error instanceof DOMException && error.name === 'AbortError') return 'cancelled';
    throw error;
  }
}

export async function shareText({ title, message, url }: SharedText): Promise<ShareOutcome> {
  const data = { title, text: message, url };
  if (navigator.canShare?.(data)) return openSheet(data);
  await copyText([message, url].filter(Boolean).join('\n'));
  return 'copied';
}

export async function sharePicture({ uri, title, message }: SharedPicture): Promise<ShareOutcome> {
  const picture = await (await fetch(uri)).blob();
  // The extension comes from the MIME type: `image/png` gives `png`, and an empty type gives
  // `jpeg`.
  const name = `${title}.${picture.type.split('/')[1] ?? 'jpeg'}`;
  const data = { title, text: message, files: [new File([picture], name, { type: picture.type })] };
  if (navigator.canShare?.(data)) return openSheet(data);
  download(picture, name);
  return 'saved';
}
