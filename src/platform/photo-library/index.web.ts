import { download } from '../browser/download';

/** Browsers cannot write to the photo library, so the image is downloaded. */
export async function savePicture(url: string, name: string): Promise<boolean> {
  const reply = await fetch(url);
  if (!reply.ok) throw new Error(`The picture answered ${reply.status}`);
  download(await reply.blob(), name);
  return true;
}
