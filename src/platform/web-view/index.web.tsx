import { useEffect, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { WebViewProps } from './WebViewProps';

export type { WebViewHandle, WebViewProps } from './WebViewProps';

/** Gives the page the same bridge to the app that it has on phones, and reports that something was typed. */
const BRIDGE = `
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') };
addEventListener('input', () => parent.postMessage(null, '*'));
`;

/** A third-party page works normally, but cannot navigate the app's own window. */
const FOREIGN_PAGE =
  'allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox';
const OWN_TEXT = 'allow-scripts allow-popups';

/** The opaque origin that browsers report for sandboxed inline HTML. */
const NO_ORIGIN = 'null';

export function WebView(props: WebViewProps) {
  const { ref, style, title, uri, html, script = '', isPrivate, onLoad, onMessage } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const origin = uri === undefined ? NO_ORIGIN : new URL(uri, location.href).origin;
  const isOwnPage = origin === location.origin;

  useImperativeHandle(ref, () => ({
    focus: () => frame.current?.focus(),
    frame: frame.current,
    post: (text) => frame.current?.contentWindow?.postMessage(text, origin === NO_ORIGIN ? '*' : origin),
  }));

  useEffect(() => {
    const hear = (message: MessageEvent) => {
      const isExpected = message.source === frame.current?.contentWindow && message.origin === origin;
      if (isExpected && typeof message.data === 'string') onMessage?.(message.data);
      // Events don't leave the frame, but the form around it has to know that it was changed.
      else if (isExpected) frame.current?.dispatchEvent(new Event('input', { bubbles: true }));
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [origin, onMessage]);

  const finishLoading = () => {
    // Cross-origin pages cannot be scripted, and a display-only page needs no bridge.
    const page = isOwnPage && (script || onMessage) ? frame.current?.contentDocument : null;
    if (page) {
      const element = page.createElement('script');
      element.textContent = `${BRIDGE}${script}`;
      page.head.append(element);
    }
    onLoad?.();
  };

  return (
    <View style={[{ flex: 1 }, style]}>
      <iframe
        ref={frame}
        title={title}
        src={uri}
        srcDoc={
          html === undefined ? undefined : `<script>${BRIDGE}</script>${html}<script>${script}</script>`
        }
        sandbox={isOwnPage ? undefined : uri === undefined ? OWN_TEXT : FOREIGN_PAGE}
        {...(isPrivate && { credentialless: '' })}
        onLoad={finishLoading}
        style={{ flex: 1, border: 'none' }}
      />
    </View>
  );
}
