import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { Header } from '~/components/ui';
import { WebView } from '~/platform/web-view';

interface Props {
  uri: string;
  onLoggedIn: (userToken: string) => void;
  onClose: () => void;
  onHelp: () => void;
}

/** The login page renders some time after its load event. */
const RENDER_DELAY = 1500;

/** Forwards the token that the login page posts to its own window. A third party's frame in it must not link an account. */
export const TOKEN_SCRIPT = `{
  const viewport = document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = 'width=device-width, initial-scale=0.95, maximum-scale=0.95, user-scalable=0';
  document.head.append(viewport);
  window.addEventListener('message', ({ data, origin }) => {
    if (origin !== window.location.origin) return;
    if (data && data.userToken) window.ReactNativeWebView.postMessage(JSON.stringify(data));
  });
}`;

function tokenIn(message: string): string | null {
  try {
    const { userToken } = JSON.parse(message);
    return typeof userToken === 'string' && userToken ? userToken : null;
  } catch (error) {
    Logger.warn('DUPR', error);
    return null;
  }
}

/** The login page of the rating service. It is private, so no earlier login is remembered. */
export const LoginPane = ({ uri, onLoggedIn, onClose, onHelp }: Props) => {
  const [isLoading, setLoading] = useState(true);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const onMessage = (message: string) => {
    const token = tokenIn(message);
    if (token) onLoggedIn(token);
  };
  return (
    <View style={styles.page}>
      <Header
        left={{ icon: 'ico-long-left-arrow', label: i18n.s('kit:back'), onPress: onClose }}
        title={isLoading ? `${i18n.s('dupr:loading_dupr')}…` : ''}
        titleStyle={styles.loading}
        right={{ text: i18n.s('common:help'), onPress: onHelp }}
        backgroundColor={Colors.DARKBLUE}
      />
      <WebView
        uri={uri}
        title="DUPR"
        isPrivate
        script={TOKEN_SCRIPT}
        style={styles.page}
        onMessage={onMessage}
        onLoad={() => {
          clearTimeout(timer.current);
          timer.current = setTimeout(() => setLoading(false), RENDER_DELAY);
        }}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  loading: { color: Colors.DUPRBLUE },
});
