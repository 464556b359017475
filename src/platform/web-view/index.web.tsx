import { useEffect, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { hasSameOrigin, type WebViewProps } from './WebViewProps';

export type { WebViewHandle, WebViewProps } from './WebViewProps';

/** Gives the page the same door to the app that it has on phones. */
const DOOR = `window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') };`;

/** The page may do what pages do, but not lead the app's own window elsewhere. */
const FOREIGN_PAGE =
  'allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox';
const OWN_TEXT = 'allow-scripts allow-popups';

export function WebView({ ref, style, uri, html, script = '', isPrivate, onLoad, onMessage }: WebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);

  useImperativeHandle(ref, () => ({
    post: (text) =>
      frame.current?.contentWindow?.postMessage(text, uri ? new URL(uri, location.href).origin : '*'),
  }));

  useEffect(() => {
    const hear = ({ source, origin, data }: MessageEvent) => {
      if (source !== frame.current?.contentWindow || typeof data !== 'string') return;
      // Our own text runs without an origin, which browsers call "null".
      const isExpected =
        uri === undefined ? origin === 'null' : hasSameOrigin(new URL(uri, location.href).href, origin);
      if (isExpected) onMessage?.(data);
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [uri, onMessage]);

  const finishLoading = () => {
    // Only pages of our own address let us in.
    const page = uri === undefined ? null : frame.current?.contentDocument;
    if (page?.head) {
      const element = page.createElement('script');
      element.textContent = `${DOOR}${script}`;
      page.head.append(element);
    }
    onLoad?.();
  };

  return (
    <View style={[{ flex: 1 }, style]}>
      <iframe
        ref={frame}
        title="Zumaro"
        src={uri}
        srcDoc={html === undefined ? undefined : `<script>${DOOR}</script>${html}<script>${script}</script>`}
        sandbox={uri === undefined ? OWN_TEXT : FOREIGN_PAGE}
        {...(isPrivate && { credentialless: '' })}
        onLoad={finishLoading}
        style={{ flex: 1, border: 'none' }}
      />
    </View>
  );
}
