import { InitVariables, type ServerVariable, VersionNotify } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { Logger } from '~/common/logging';
import { AppAPI } from './AppAPI';
import { AppConnectionServices } from './AppConnectionServices';

/** Asks the server for its variables, and whether this version of the app may be used right now. */
export class AppStatusServices extends AppConnectionServices {
  readonly api = new AppAPI();
  private lastCheck = Promise.resolve();

  getVariables(keys: readonly ServerVariable[] = []): Promise<APIResponse<Record<string, string>>> {
    return this.api.getVariables({ keys: keys.join() });
  }

  /** Without a usable reply everything stays as it was. */
  async syncVariables(): Promise<void> {
    const { isSuccess, body } = await this.getVariables(InitVariables);
    if (!isSuccess || !body?.ENVIRONMENT) return;
    runInAction(() => (this.states.app.variables = body));
    void this.states.app.offlineSave();
    void this.followBroker();
    void this.checkAppStatus();
  }

  /** One check after the other: two at the same moment would open a page twice. */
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

  /** Leaves nothing open but this page. */
  private async close(uri: string): Promise<void> {
    const { navigation } = this.states;
    if (navigation.activeUri === uri && !navigation.screens.length) return;
    await navigation.reset();
    await this.services.navigation.post(uri);
  }
}
