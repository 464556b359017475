import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface WebViewHandle {
  /** Reaches the page as a "message" event with this text as its data. */
  post(text: string): void;
  /** Gives the page the keyboard, which it may not take by itself. */
  focus(): void;
}

/** A page by its address, or one that the app has written itself. */
export type WebViewPage = { uri: string; html?: undefined } | { html: string; uri?: undefined };

export type WebViewProps = WebViewPage & {
  ref?: Ref<WebViewHandle>;
  style?: StyleProp<ViewStyle>;
  /** Tells people who do not see it what the page is. */
  title: string;
  /** Runs in each page that loads, where the page allows it. */
  script?: string;
  /** Keeps no cookies and no storage beyond its own life. */
  isPrivate?: boolean;
  onLoad?: () => void;
  /** What the page sends with `window.ReactNativeWebView.postMessage(text)`. Pages of other addresses are not heard. */
  onMessage?: (text: string) => void;
};
