import { computed, observable, observableRef, runInAction } from 'mobx';
import { BaseState } from '../base';
import { TabBarState } from './TabBarState';
import { ComponentState, type NavigableComponent } from './types';

/** What the app shows: the screens, the overlays above them and the tab bar. */
export class NavigationState extends BaseState {
  /** Oldest first; the last one is visible. Replaced on every change. */
  @observableRef accessor screens: readonly NavigableComponent[] = [];
  @observableRef accessor overlays: readonly NavigableComponent[] = [];
  @observable accessor tabbarVisible = true;
  readonly tabbar = new TabBarState(this.states);

  /** Without those that are closing: they stay mounted until their transition ends, but belong to the past. */
  get openOverlays(): readonly NavigableComponent[] {
    return this.overlays.filter(({ componentState }) => componentState !== ComponentState.TransitionOut);
  }

  @computed get topOverlay(): NavigableComponent | undefined {
    return this.openOverlays.at(-1);
  }

  @computed get top(): NavigableComponent | undefined {
    return this.topOverlay ?? this.screens.at(-1);
  }

  /** Not `@computed`, because a component may rewrite its own route's URI. */
  get activeUri(): string | undefined {
    return this.top?.route.uri;
  }

  get allUris(): string[] {
    return this.openOverlays.map((overlay) => overlay.route.uri);
  }

  override async reset(): Promise<void> {
    runInAction(() => {
      this.overlays = [];
      this.screens = [];
    });
  }
}
