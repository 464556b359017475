/** Clubs and players share one namespace. */
export function isSlug(text: string): boolean {
  return text !== '' && !/[\s/?#%&\\@]/.test(text);
}

/** Slugs are case-insensitive. */
export function slugKey(slug: string): string {
  return slug.toLowerCase();
}
