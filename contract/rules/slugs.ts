/** Clubs and players share one namespace. */
export function isSlug(text: string): boolean {
  return text !== '' && !/[\s/?#%&\\@]/.test(text);
}

/** The address of a club on the site. Encoded, since QR codes and some apps lose letters outside ASCII. */
export const clubPath = (slug: string) => `/clubs/@${encodeURIComponent(slug)}`;

/** Slugs are case-insensitive. */
export function slugKey(slug: string): string {
  return slug.toLowerCase();
}
