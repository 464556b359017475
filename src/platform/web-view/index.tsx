import { useImperativeHandle, useRef } from 'react';
import { WebView as PhoneWebView } from 'react-native-webview';
import type { WebViewProps } from './WebViewProps';

export type { WebViewHandle, WebViewProps } from './WebViewProps';

export function WebView({
  ref,
  style,
  title,
  uri,
  html,
  script,
  isPrivate,
  onLoad,
  onMessage,
}: WebViewProps) {
  const view = useRef<PhoneWebView<object>>(null);
  useImperativeHandle(ref, () => ({
    focus: () => view.current?.requestFocus(),
    post: (text) =>
      view.current?.injectJavaScript(
        `window.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(text)} })); true;`,
      ),
  }));
  return (
    <PhoneWebView<object>
      ref={view}
      style={style}
      accessibilityLabel={title}
      source={uri === undefined ? { html } : { uri }}
      injectedJavaScript={script && `${script}; true;`}
      incognito={isPrivate}
      setBuiltInZoomControls={false}
      scalesPageToFit={false}
      // The app's own HTML pages set the focus themselves and have their own toolbar.
      keyboardDisplayRequiresUserAction={uri !== undefined}
      hideKeyboardAccessoryView={uri === undefined}
      // They grow with their content, and the page around them makes room for the keyboard.
      removeIosKeyboardObserver={uri === undefined}
      scrollEnabled={uri !== undefined}
      onLoadEnd={onLoad}
      onMessage={({ nativeEvent: { data, url } }) => {
        if (uri === undefined || new URL(url).origin === new URL(uri).origin) onMessage?.(data);
      }}
    />
  );
}
