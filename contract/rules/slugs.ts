/** Clubs and players share one name space. */
export function isSlug(text: string): boolean {
  return text !== '' && !/[\s/?#%&\\@]/.test(text);
}

/** Slugs that differ only in case are the same. */
export function slugKey(slug: string): string {
  return slug.toLowerCase();
}
