import { InitVariables, type ServerVariable, VersionNotify } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { Logger } from '~/common/logging';
import { AppAPI } from './AppAPI';
import { AppConnectionServices } from './AppConnectionServices';

/** Loads the server variables, and checks for a forced upgrade or maintenance. */
export class AppStatusServices extends AppConnectionServices {
  readonly api = new AppAPI();
  private lastCheck = Promise.resolve();

  getVariables(keys: readonly ServerVariable[] = []): Promise<APIResponse<Record<string, string>>> {
    return this.api.getVariables({ keys: keys.join() });
  }

  /** Keeps the current variables if the request fails or the response is invalid. */
  async syncVariables(): Promise<void> {
    const { isSuccess, body } = await this.getVariables(InitVariables);
    if (!isSuccess || !body?.ENVIRONMENT) return;
    runInAction(() => (this.states.app.variables = body));
    void this.states.app.offlineSave();
    void this.followBroker();
    void this.checkAppStatus();
  }

  /** Checks are serialised, because two concurrent ones would open a page twice. */
  checkAppStatus(): Promise<void> {
    this.lastCheck = this.lastCheck.then(this.showStatus).catch((error) => Logger.warn('STATUS', error));
    return this.lastCheck;
  }

  private readonly showStatus = async (): Promise<void> => {
    const { app } = this.states;
    if (app.mustUpgrade) await this.close('/overlays/upgrade-app/');
    else if (app.isClosed) await this.close('/overlays/maintenance');
    else if (app.versionUpgradeAvailability && app.versionNotify === VersionNotify.Alert)
      await this.services.navigation.post('/overlays/upgrade-app-alert-box/');
  };

  /** Closes all other pages and opens this one. */
  private async close(uri: string): Promise<void> {
    const { navigation } = this.states;
    if (navigation.activeUri === uri && !navigation.screens.length) return;
    await navigation.reset();
    await this.services.navigation.post(uri);
  }
}
