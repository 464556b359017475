/** Fetches pictures before they come into view. */
export async function preloadPictures(urls: string[]): Promise<void> {
  for (const url of urls) new Image().src = url;
}

/** The browser keeps pictures as their server allows, and lets no page remove them. */
export async function clearPictures(): Promise<void> {}
