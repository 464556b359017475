/** Fetches pictures before they come into view. */
export async function preloadPictures(urls: string[]): Promise<void> {
  for (const url of urls) new Image().src = url;
}

/** Does nothing, because a page cannot clear the browser's HTTP cache. */
export async function clearPictures(): Promise<void> {}
