import { observer } from 'mobx-react-lite';
import { useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import { Transition } from '~/components/base/Transition';
import { Colors } from '~/common/colors';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { SplashLoading } from '~/overlays/app/SplashLoading';
import stores from '~/stores';
import { BrowserWindow } from './BrowserWindow';
import { NavigationStack } from './NavigationStack';
import { StackLayer } from './StackLayer';
import { TabBar } from './TabBar';

const fadeIn = new TransitionConfig(TransitionTypes.FADE_IN, 400);
/** The fade starts visible, so that the first screen is painted while the splash still covers it. */
const FADE_START = 0.2;

/** The screens with the tab bar below them, and the overlays above both. */
export const Navigation = () => (
  <View style={styles.whole}>
    <Screens />
    <Overlays />
    <BrowserWindow />
  </View>
);

/**
 * The first screen mounts beneath the splash, so that it renders and loads its data while the splash is
 * showing.
 */
const Screens = observer(() => {
  const { app, auth, navigation } = stores.states;
  // Deferred: rendering the screen at once would delay the end of startup, when the splash's timer starts.
  const deferred = useDeferredValue(navigation.screens);
  const screens = app.initialized ? navigation.screens : deferred;
  return (
    <>
      {(app.initialized || auth.isLoggedIn) && (
        <StackLayer isOnTop={app.initialized && !navigation.topOverlay} style={styles.screens}>
          <Transition enter={fadeIn} from={FADE_START} paused={!app.initialized} style={styles.screens}>
            <View style={styles.stack}>
              <NavigationStack items={screens} top={screens.at(-1)} />
            </View>
            {navigation.screens.length > 0 && <TabBar />}
          </Transition>
        </StackLayer>
      )}
      {!app.initialized && (
        <View testID="splash" aria-hidden={Boolean(navigation.topOverlay)} style={StyleSheet.absoluteFill}>
          <SplashLoading still />
        </View>
      )}
    </>
  );
});

const Overlays = observer(() => {
  const { overlays, topOverlay } = stores.states.navigation;
  if (!overlays.length) return null;
  return (
    <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      <NavigationStack items={overlays} top={topOverlay} visible={2} />
    </View>
  );
});

const styles = StyleSheet.create({
  whole: { flex: 1, overflow: 'hidden' },
  screens: { flex: 1, backgroundColor: Colors.WHITE },
  stack: { flex: 1 },
});
