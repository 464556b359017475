/** Like `encodeURIComponent`, which throws on half an emoji. */
export const urlEncoded = (text: string | number) =>
  encodeURIComponent(String(text).replace(/[\ud800-\udfff]/gu, '\ufffd'));

/** Like `decodeURIComponent`, but text that can't be decoded is returned as it is. */
export function urlDecoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
