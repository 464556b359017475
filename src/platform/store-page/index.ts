import { hasAction, requestReview, storeUrl } from 'expo-store-review';
import { links } from '../links';

/** Opens the app's store listing, for an update. The URLs are in app.json. */
export async function openStorePage(): Promise<void> {
  const url = storeUrl();
  if (!url) throw new Error('No store address is set');
  await links.open(url);
}

/** The system's in-app review prompt. It never reports the user's rating. */
export const appReview = {
  isAvailable: (): Promise<boolean> => hasAction(),
  request: (): Promise<void> => requestReview(),
};
