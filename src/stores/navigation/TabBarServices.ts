import { runInAction } from 'mobx';
import { BaseService } from '../base';
import type { TabName } from './types';

export class TabBarServices extends BaseService {
  /** While overlays cover the screens, the last opened tab stays highlighted. */
  setActiveTab(name: TabName): void {
    runInAction(() => {
      for (const tab of this.states.navigation.tabbar.orderedTabs) tab.active = tab.name === name;
    });
  }
}
