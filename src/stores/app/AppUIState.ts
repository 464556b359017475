import { computed, observable, observableRef, runInAction } from 'mobx';
import { Keyboard } from 'react-native';
import type { Coords } from '~/common/device';
import { safeTopSpace, verticalScale, window } from '~/common/scaling';
import { BaseState } from '../base';

/** The device's position and keyboard state, shared by views. */
export class AppUIState extends BaseState {
  /** The last position that was read; never stored. */
  @observableRef accessor coords: Coords = { latitude: null, longitude: null };
  @observable accessor keyboardOpen = false;
  private listeners: { remove(): void }[] = [];

  override async init(): Promise<void> {
    for (const listener of this.listeners) listener.remove();
    const follow = (open: boolean) => () => runInAction(() => (this.keyboardOpen = open));
    this.listeners = [
      Keyboard.addListener('keyboardDidShow', follow(true)),
      Keyboard.addListener('keyboardDidHide', follow(false)),
    ];
  }

  /** A coordinate of 0 means unknown, since no community is on the equator or the prime meridian. */
  get locationAware(): boolean {
    return Boolean(this.coords.latitude && this.coords.longitude);
  }

  /** An ad banner is shown at the top of every page. */
  @computed get hasTopContent(): boolean {
    return this.states.ads.thirdParty.hasTopBanner;
  }

  get safeTopSpace(): number {
    return this.hasTopContent ? 0 : safeTopSpace;
  }

  @computed get window(): { width: number; height: number } {
    return this.hasTopContent ? { ...window, height: window.height - verticalScale(100) } : window;
  }
}
