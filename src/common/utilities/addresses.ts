const isBorder = (character: string | undefined) => character === undefined || /[/.;?&=#]/.test(character);

/**
 * Whether a route or a notification context contains this part. Ids must match in full: "meet.5" is not in
 * "meet.57", nor "5" in "/meets/15". A part that ends in a word matches as a prefix: "/overlays/chat" is in
 * "/overlays/chats/7".
 */
export function matchesWholeSegment(address: string, part: string): boolean {
  if (!part) return false;
  const endsInId = /\d[^/.;?&=#]*$/.test(part);
  for (let start = address.indexOf(part); start >= 0; start = address.indexOf(part, start + 1)) {
    const begins = isBorder(part[0]) || isBorder(address[start - 1]);
    if (begins && (!endsInId || isBorder(address[start + part.length]))) return true;
  }
  return false;
}
