import { configure } from 'mobx';
import { Configuration } from '~/common/configuration';
import { Crashes } from '~/common/crashes';
import { Network, Notifications } from '~/common/device';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { Storage } from '~/common/storage';
import { Timings } from '~/common/timings';
import { loadFonts } from '~/components/ui/artwork/fonts';
import { rebuildPagesOnFastRefresh } from '~/navigation/fastRefresh';
import { AppRoutes } from '~/navigation/routes';
import { Device } from '~/platform/device';
import { preferredLocales } from '~/platform/locale';
import { connectTestHook } from '~/platform/test-hook';
import stores from '~/stores';

/** State may change outside actions: observers re-render either way. */
configure({ enforceActions: 'never' });

/**
 * The startup sequence. The root view renders meanwhile, and shows the splash until the last step finishes.
 */
export async function start(): Promise<void> {
  Crashes.start();
  // First, because a browser fetches the texts, and nothing shows without them.
  i18n.init(preferredLocales()[0]);
  const endCommon = Timings.mark('INIT: common');
  const endStorage = Timings.mark('INIT: storage / config');
  // If the fonts fail to load, the app falls back to system fonts.
  const fonts = loadFonts().catch((error) => Logger.warn('FONTS', error));
  await Promise.all([Configuration.init(), Storage.init(Device.readableVersion), fonts]);
  endStorage();
  await Timings.init();
  Logger.info('CONFIGURATION', Configuration.loggable);
  Timings.manualTrack('INIT: import', 0, performance.now());

  await Promise.all([Notifications.init(), Network.init(), initCrashes()]);
  endCommon();

  const endStores = Timings.mark('INIT: stores');
  stores.services.navigation.setRoutes(AppRoutes);
  await stores.init();
  if (__DEV__) rebuildPagesOnFastRefresh();
  endStores();

  const endStart = Timings.mark('INIT: app.start');
  await stores.services.app.reset();
  await stores.services.app.start();
  endStart();
  connectTestHook(stores);
}

/** Crash reports include the user and the current page, which come from the stores. */
const initCrashes = () =>
  Crashes.init({
    context: () => {
      const { app, navigation, user } = stores.states;
      const { deviceId, version, buildNumber, isEmulator } = app.device;
      return {
        userId: user.userId,
        uri: navigation.activeUri ?? '',
        deviceId,
        version,
        buildNumber,
        isEmulator,
      };
    },
    send: (report) => stores.services.feedback.sendCrashReport(report),
  });
