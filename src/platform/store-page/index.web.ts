/** In a browser, reloading the page gets the new version. */
export async function openStorePage(): Promise<void> {
  window.location.reload();
}

/** Browsers have no in-app review prompt. */
export const appReview = {
  isAvailable: async (): Promise<boolean> => false,
  request: async (): Promise<void> => {},
};
