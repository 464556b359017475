import { hasAction, requestReview, storeUrl } from 'expo-store-review';
import { links } from '../links';

/** The app's place in the phone's store, where a new version waits. The addresses stand in app.json. */
export async function openStorePage(): Promise<void> {
  const url = storeUrl();
  if (!url) throw new Error('No store address is set');
  await links.open(url);
}

/** The phone's own question for stars. It never tells what the person answered. */
export const appReview = {
  isAvailable: (): Promise<boolean> => hasAction(),
  request: (): Promise<void> => requestReview(),
};
