/** A list as it stands in an address; an empty one is left out. */
export const listed = (all: readonly (string | number)[] = []): string | undefined => all.join() || undefined;

/** Tells the server what the device holds, so that it answers only with what differs. */
export const hashesOf = (held: readonly { hash: string }[]): string[] =>
  held.map(({ hash }) => hash).filter(Boolean);

export function inParts<Item>(all: readonly Item[], size: number): (readonly Item[])[] {
  const parts = [];
  for (let start = 0; start < all.length; start += size) parts.push(all.slice(start, start + size));
  return parts;
}
