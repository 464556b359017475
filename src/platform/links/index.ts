import { addEventListener, getInitialURL, openSettings, openURL } from 'expo-linking';

export const links = {
  /** The link that launched the app. */
  launch: (): Promise<string | null> => getInitialURL(),
  /** Listens for links opened while the app is running. */
  listen(onLink: (url: string) => void): () => void {
    const subscription = addEventListener('url', ({ url }) => onLink(url));
    return () => subscription.remove();
  },
  /** Opens a URL in the app that handles it. Rejects if there is none. */
  async open(url: string): Promise<void> {
    await openURL(url);
  },
  /** Opens the app's page in the system settings. */
  openSettings: (): Promise<void> => openSettings(),
};
