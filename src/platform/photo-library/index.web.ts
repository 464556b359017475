/** No page may write into a photo library: the picture goes where the browser keeps downloads. */
export async function savePicture(url: string, name: string): Promise<boolean> {
  const reply = await fetch(url);
  if (!reply.ok) throw new Error(`The picture answered ${reply.status}`);
  const link = document.createElement('a');
  Object.assign(link, { href: URL.createObjectURL(await reply.blob()), download: name });
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  return true;
}
