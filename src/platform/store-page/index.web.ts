/** A browser gets the new version with the page. */
export async function openStorePage(): Promise<void> {
  window.location.reload();
}

/** The phone's own question for stars, which browsers do not know. */
export const appReview = {
  isAvailable: async (): Promise<boolean> => false,
  request: async (): Promise<void> => {},
};
