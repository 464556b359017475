import { addEventListener, getInitialURL, openSettings, openURL } from 'expo-linking';

export const links = {
  /** The link that launched the app. */
  launch: (): Promise<string | null> => getInitialURL(),
  /** Links that reach the running app. */
  listen(onLink: (url: string) => void): () => void {
    const subscription = addEventListener('url', ({ url }) => onLink(url));
    return () => subscription.remove();
  },
  /** Hands an address to the app that is made for it; fails when there is none. */
  async open(url: string): Promise<void> {
    await openURL(url);
  },
  /** The app's own page in the system's settings. */
  openSettings: (): Promise<void> => openSettings(),
};
