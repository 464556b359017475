/** A comma-separated query parameter. Undefined for an empty list, so that it is omitted. */
export const listed = (all: readonly (string | number)[] = []): string | undefined => all.join() || undefined;

/** The hashes of cached records, sent so that the server returns only those that changed. */
export const hashesOf = (held: readonly { hash: string }[]): string[] =>
  held.map(({ hash }) => hash).filter(Boolean);

export function inParts<Item>(all: readonly Item[], size: number): (readonly Item[])[] {
  const parts = [];
  for (let start = 0; start < all.length; start += size) parts.push(all.slice(start, start + size));
  return parts;
}
