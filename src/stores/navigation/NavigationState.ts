import { computed, observable, observableRef, runInAction } from 'mobx';
import { BaseState } from '../base';
import { TabBarState } from './TabBarState';
import type { NavigableComponent } from './types';

/** What the app shows: the screens, the overlays above them and the tab bar. */
export class NavigationState extends BaseState {
  /** Oldest first; the last one is visible. Replaced on every change. */
  @observableRef accessor screens: readonly NavigableComponent[] = [];
  @observableRef accessor overlays: readonly NavigableComponent[] = [];
  @observable accessor tabbarVisible = true;
  readonly tabbar = new TabBarState(this.states);

  @computed get top(): NavigableComponent | undefined {
    return this.overlays.at(-1) ?? this.screens.at(-1);
  }

  /** Not `@computed`, because a component may rewrite its own route's URI. */
  get activeUri(): string | undefined {
    return this.top?.route.uri;
  }

  get allUris(): string[] {
    return this.overlays.map((overlay) => overlay.route.uri);
  }

  override async reset(): Promise<void> {
    runInAction(() => {
      this.overlays = [];
      this.screens = [];
    });
  }
}
