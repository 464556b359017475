import { requireNativeModule } from 'expo';
import { clearInitialURL, getLinkingURL, openSettings, openURL } from 'expo-linking';

interface LinkingModule {
  addListener(event: 'onURLReceived', onLink: (event: { url: string }) => void): { remove(): void };
}

/**
 * React Native's own events miss links on Android: one that reopens the app after the system has closed it arrives
 * before any code runs, and one that opens a new activity is none to a running app.
 */
const native = requireNativeModule<LinkingModule>('ExpoLinking');

export const links = {
  /** The link that launched the app. */
  async launch(): Promise<string | null> {
    const url = getLinkingURL();
    clearInitialURL();
    return url;
  },
  /** Listens for links opened while the app is running. */
  listen(onLink: (url: string) => void): () => void {
    const subscription = native.addListener('onURLReceived', ({ url }) => {
      // Otherwise it would count as the launch link after a restart of the code.
      clearInitialURL();
      onLink(url);
    });
    return () => subscription.remove();
  },
  /** Opens a URL in the app that handles it. Rejects if there is none. */
  async open(url: string): Promise<void> {
    await openURL(url);
  },
  /** Opens the app's page in the system settings. */
  openSettings: (): Promise<void> => openSettings(),
};
