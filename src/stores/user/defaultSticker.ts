/** Stickers that belong to a sport, by sport id. */
const STICKERS: Record<number, string> = { 26: 'american_football.spike' };

/**
 * The sticker that chat offers first: that of a recently played sport, or else of any of the user's sports.
 */
export function defaultSticker(sportIds: readonly number[], recentSportIds: readonly number[]): string {
  const withSticker = [...recentSportIds, ...sportIds.toSorted((a, b) => a - b)].find(
    (id) => sportIds.includes(id) && id in STICKERS,
  );
  return withSticker === undefined ? 'hello' : STICKERS[withSticker]!;
}
