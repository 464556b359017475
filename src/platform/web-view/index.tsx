import { useImperativeHandle, useRef } from 'react';
import { WebView as PhoneWebView } from 'react-native-webview';
import { hasSameOrigin, type WebViewProps } from './WebViewProps';

export type { WebViewHandle, WebViewProps } from './WebViewProps';

export function WebView({ ref, style, uri, html, script, isPrivate, onLoad, onMessage }: WebViewProps) {
  const view = useRef<PhoneWebView<object>>(null);
  useImperativeHandle(ref, () => ({
    post: (text) =>
      view.current?.injectJavaScript(
        `window.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(text)} })); true;`,
      ),
  }));
  return (
    <PhoneWebView<object>
      ref={view}
      style={style}
      source={uri === undefined ? { html } : { uri }}
      injectedJavaScript={script && `${script}; true;`}
      incognito={isPrivate}
      setBuiltInZoomControls={false}
      scalesPageToFit={false}
      onLoadEnd={onLoad}
      onMessage={({ nativeEvent: { data, url } }) => {
        if (uri === undefined || hasSameOrigin(uri, url)) onMessage?.(data);
      }}
    />
  );
}
