import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface WebViewHandle {
  /** Reaches the page as a "message" event with this text as its data. */
  post(text: string): void;
  /** Gives the page keyboard focus, which it cannot take by itself. */
  focus(): void;
  /** What holds the page in browsers. */
  readonly frame?: HTMLElement | null;
}

/** A URL, or HTML that the app generated. */
export type WebViewPage = { uri: string; html?: undefined } | { html: string; uri?: undefined };

export type WebViewProps = WebViewPage & {
  ref?: Ref<WebViewHandle>;
  style?: StyleProp<ViewStyle>;
  /** For screen readers. */
  title: string;
  /** Injected into each page that loads, where the page allows it. */
  script?: string;
  /** Incognito: cookies and storage are discarded with the view. */
  isPrivate?: boolean;
  onLoad?: () => void;
  /** Receives `window.ReactNativeWebView.postMessage(text)`. Messages from other sites are ignored. */
  onMessage?: (text: string) => void;
};
