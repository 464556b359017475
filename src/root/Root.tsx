import { StatusBar } from 'expo-status-bar';
import { observer } from 'mobx-react-lite';
import { use, useEffect } from 'react';
import { KeyboardAvoidingView, Platform, StyleSheet } from 'react-native';
import { Colors, textColorOn } from '~/common/colors';
import i18n from '~/common/i18n';
import { buttonBar, verticalScale, window } from '~/common/scaling';
import { ErrorBoundary } from '~/components/ui';
import { Column } from '~/components/ui/layout/Column';
import { Navigation } from '~/navigation/views/Navigation';
import { InsetsRecorder } from '~/platform/insets';
import { showLanguage } from '~/platform/locale';
import stores from '~/stores';
import { ConnectionStatus } from '~/stores/app';
import { NetworkComponent } from './NetworkComponent';
import { CourtLines } from './CourtLines';
import { pressListener } from './DoubleTapShield';
import { ErrorOverlay } from './ErrorOverlay';
import { ThirdPartyBannerAd } from './ThirdPartyBannerAd';
import { Widgets } from './Widgets';

/**
 * The root view: the pages, and above them the global widgets. On Android it extends beneath the keyboard, so
 * the whole app avoids the keyboard here. On iOS each form does that itself.
 */
export function Root() {
  // A browser keeps the HTML page's splash until the texts have loaded. Rendering sooner would only delay the start.
  use(i18n.ready);
  return (
    <ErrorBoundary fallback={<ErrorOverlay />}>
      <InsetsRecorder />
      <KeyboardAvoidingView behavior="padding" enabled={Platform.OS === 'android'} style={styles.ground}>
        <CourtLines />
        <App />
      </KeyboardAvoidingView>
    </ErrorBoundary>
  );
}

const App = observer(() => {
  const { ads, app, navigation } = stores.states;
  const isOnDark =
    ads.thirdParty.hasTopBanner || textColorOn(navigation.top?.statusBarColor ?? '') === Colors.WHITE;
  const { language } = i18n;
  useEffect(() => showLanguage(language), [language]);
  const underBanner = app.connectionStatus !== ConnectionStatus.Connected;
  return (
    <Column {...pressListener} style={[styles.column, underBanner && styles.lower]}>
      <StatusBar style={isOnDark ? 'light' : 'dark'} />
      <ThirdPartyBannerAd />
      <NetworkComponent />
      <Navigation />
      <Widgets />
    </Column>
  );
});

const styles = StyleSheet.create({
  ground: {
    flex: 1,
    minWidth: window.width,
    marginBottom: buttonBar,
    alignItems: 'center',
    backgroundColor: Colors.PALEYELLOW,
  },
  column: {
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
    boxShadow: '0 0 60px rgba(70, 55, 0, 0.16)',
  },
  /** The height of the network banner's line. */
  lower: { paddingTop: verticalScale(20) },
});
