import { runInAction } from 'mobx';
import { maskSecrets } from '~/common/logging';
import { timeout } from '~/common/utilities';
import { BaseService } from '../base';
import { NavigationPushTypes } from '../navigation';

/** Waits for responses in flight, which would otherwise refill the cleared cache. */
const LAST_REPLIES = 2500;

/** Logs and cache reset for the developer tools. */
export class AppDebugServices extends BaseService {
  log(line: string): void {
    const { debug } = this.states.app;
    runInAction(() => (debug.logs = [...debug.logs, maskSecrets(line)]));
  }

  clear(): void {
    runInAction(() => (this.states.app.debug.logs = []));
  }

  /** Clears all cached server data and restarts with the same user. Unsent messages stay, as nobody else has them. */
  readonly resetCacheReload = async (): Promise<void> => {
    const { navigation, notifications, ads, competitions, content, meets, schedules, groups, channels } =
      this.states;
    const { players, filters } = this.states;
    runInAction(() => (navigation.screens = []));
    void this.services.navigation.post(
      '/overlays/splash-loading',
      null,
      undefined,
      NavigationPushTypes.REPLACE_ALL,
    );
    const withUnsent = [...channels.channels.values()].filter(({ unsent }) => unsent.length > 0);
    const kept = [ads, competitions, content, meets, schedules, groups, channels, players, filters];
    await Promise.all([
      notifications.reset(),
      ...kept.map(async (state) => {
        await state.reset();
        await state.offlineSave();
      }),
    ]);
    channels.addMany(withUnsent);
    await channels.offlineSave();
    await timeout(LAST_REPLIES);
    await this.services.app.start();
  };
}
