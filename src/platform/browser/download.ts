/** Saves the file to the browser's downloads. */
export function download(file: Blob, name: string): void {
  const link = document.createElement('a');
  Object.assign(link, { href: URL.createObjectURL(file), download: name });
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
