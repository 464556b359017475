import { reaction, runInAction } from 'mobx';
import { Keyboard } from 'react-native';
import { Logger, maskSecrets } from '~/common/logging';
import { Timings } from '~/common/timings';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { matchesWholeSegment, timeout } from '~/common/utilities';
import { restartApp, shouldRestart } from '~/platform/restart';
import { BaseService } from '../base';
import type { StoresServices } from '../StoresServices';
import type { StoresStates } from '../StoresStates';
import { BackKeyServices } from './BackKeyServices';
import type { Route } from './Route';
import { Router } from './Router';
import { TabBarServices } from './TabBarServices';
import {
  ComponentState,
  ComponentType,
  type NavigableComponent,
  NavigationPushTypes,
  type RouteRecord,
} from './types';

/** Long enough for the first screen to fade in, and for taps to be handled between two pages. */
const PREPARE_INTERVAL = 500;

interface PopOptions {
  /** Plays the leave transition first. */
  transition?: boolean;
  /** Notifies the new top page that it is active again. */
  activate?: boolean;
  /** Closes the last overlay even if there is nothing beneath it. */
  force?: boolean;
}

interface Opening {
  uri: string;
  data?: object | null;
  callback?: RouteRecord['callback'];
  pushType?: number;
  /** The new page opens directly over this one; over all others if absent. */
  from?: NavigableComponent;
}

/** Opens and closes all screens and overlays. */
export class NavigationServices extends BaseService {
  readonly router = new Router();
  readonly tabbar: TabBarServices;
  readonly backKey: BackKeyServices;
  private stopWatching?: () => void;

  constructor(services: StoresServices, states: StoresStates) {
    super(services, states);
    this.tabbar = new TabBarServices(services, states);
    this.backKey = new BackKeyServices(services, states);
  }

  private get state() {
    return this.states.navigation;
  }

  override async init(): Promise<void> {
    this.stopWatching?.();
    this.stopWatching = reaction(
      () => this.states.app.appState,
      (now, before) => {
        if (now === 'active' && before !== 'active') void this.state.top?.onResume();
      },
    );
  }

  setRoutes(routes: readonly Route[]): void {
    this.router.init(routes);
  }

  /** Prefetches the code of a likely next page, so that it opens immediately, even offline. */
  prepare(uri: string): void {
    const found = this.router.handle(uri);
    found?.route.importComponent().catch((error) => Logger.warn('NAVIGATION', error));
  }

  /** Loads the code of a meet and of the other tabs, one at a time, so that the first tap is as quick as a later one. */
  async prepareNextPages(): Promise<void> {
    const otherTabs = this.state.tabbar.orderedTabs.filter(({ active }) => !active);
    for (const uri of ['/overlays/meet-detail/0', ...otherTabs.map(({ routeUri }) => routeUri)]) {
      await timeout(PREPARE_INTERVAL);
      this.prepare(uri);
    }
  }

  initBackbuttonHandler(): void {
    this.backKey.listen();
  }

  /** Opens the page at this URI. The page can return a result through `callback`. */
  async post(
    uri: string,
    data?: object | null,
    callback?: RouteRecord['callback'],
    pushType?: number,
  ): Promise<void> {
    Logger.debug('NAVIGATION', uri);
    if (uri === this.state.activeUri) return;
    Keyboard.dismiss();
    await this.open({ uri, data, callback, pushType });
  }

  /**
   * For a page that follows from an awaited request: opens it over `page`, but beneath whatever the user has opened
   * since. Does nothing once they have left `page`.
   */
  async postFrom(
    page: NavigableComponent | undefined,
    uri: string,
    data?: object | null,
    pushType?: number,
  ): Promise<void> {
    if (!page) return this.post(uri, data, undefined, pushType);
    if (!this.isShown(page) || uri === this.state.activeUri) return;
    if (page === this.state.top) Keyboard.dismiss();
    await this.open({ uri, data, pushType, from: page });
  }

  private async open({ uri, data, callback, pushType, from }: Opening): Promise<void> {
    const end = Timings.mark(`NAVIGATE: ${maskSecrets(uri)}`);
    const found = this.router.handle(uri);
    if (found) {
      const { route, match, query } = found;
      const { key, isRoot, isModal } = route;
      const record = { key, uri, data: { ...match, ...query, ...data }, callback, isRoot, isModal };
      if (!route.Component && !(await this.fetchPage(route, { uri, pushType, from }))) return end();
      await this.push(this.take(route, record), pushType ?? route.pushType, from);
      const [, , name = route.pattern] = route.pattern.split('/');
      this.services.app.analytics.logScreenView(name.replace('(', '').replace(')', ''), route.pattern);
    } else Logger.warn('NAVIGATION', `No route matches ${maskSecrets(uri)}`);
    end();
  }

  /** A browser fetches the code of a page when it is first opened. It may be offline then, or the site updated. */
  private async fetchPage(route: Route, { uri, pushType, from }: Opening): Promise<boolean> {
    try {
      await route.importComponent();
      return true;
    } catch (error) {
      Logger.warn('NAVIGATION', error);
      // A form that has been saved closes all the same. An error would have the user send it again.
      const done = from && pushType ? this.replacedBy(pushType, this.upTo(from)) : [];
      for (const { componentId } of done) void this.pop(componentId);
      if (done.length) return false;
      if (await shouldRestart(error)) await restartApp(route.addressable ? uri : undefined);
      else this.services.app.ui.indicateError();
      return false;
    }
  }

  /** The overlay and those beneath it. */
  private upTo(overlay: NavigableComponent): readonly NavigableComponent[] {
    const { overlays } = this.state;
    return overlays.slice(0, overlays.indexOf(overlay) + 1);
  }

  /** The existing screen for this route, or a new component. Overlays are never reused. */
  private take(route: Route, record: RouteRecord): NavigableComponent {
    const build = () => new route.Component!({}, record);
    if (route.componentType === ComponentType.Screen) {
      if (route.tabBarItem) this.tabbar.setActiveTab(route.tabBarItem);
      const held = this.heldScreen(route.key) ?? build();
      held.route = record;
      return held;
    }
    const open = this.state.overlays.find((overlay) => overlay.route.uri === record.uri);
    if (open) this.remove([open]);
    return build();
  }

  private heldScreen(key: string): NavigableComponent | undefined {
    return this.state.screens.find((screen) => screen.route.key === key);
  }

  async push(
    component: NavigableComponent,
    pushType: number = NavigationPushTypes.ADDITION,
    from?: NavigableComponent,
  ): Promise<void> {
    const answer = await component.onNavigate(component.route);
    if (answer === ComponentState.Purge) {
      Logger.debug('NAVIGATION-PURGED', component.route.uri);
      return;
    }
    if (component.componentType === ComponentType.Overlay) this.pushOverlay(component, pushType, from);
    else if (component.componentType === ComponentType.Screen) await this.pushScreen(component);
  }

  private pushOverlay(component: NavigableComponent, pushType: number, from?: NavigableComponent): void {
    if (from && !this.isShown(from)) return;
    // Two quick taps may have built it twice while its code was loading.
    const { uri } = component.route;
    const overlays = this.state.overlays.filter((open) => open !== component && open.route.uri !== uri);
    const index = from ? overlays.indexOf(from) + 1 : overlays.length;
    const earlier = overlays.slice(0, index);
    runInAction(() => {
      this.state.overlays = [...earlier, component, ...overlays.slice(index)];
      component.componentState = ComponentState.TransitionIn;
    });
    const { duration } = component.transitionIn;
    this.closeBeneath(this.replacedBy(pushType, earlier), duration);
    setTimeout(() => {
      if (component.componentState === ComponentState.TransitionIn)
        runInAction(() => (component.componentState = ComponentState.Ready));
    }, duration);
  }

  private replacedBy(
    pushType: number,
    earlier: readonly NavigableComponent[],
  ): readonly NavigableComponent[] {
    if (pushType === NavigationPushTypes.REPLACE_ALL) return earlier;
    if (pushType === NavigationPushTypes.REPLACE_TO_ROOT) return earlier.filter(({ route }) => !route.isRoot);
    return pushType === NavigationPushTypes.REPLACE ? earlier.slice(-1) : [];
  }

  /** Nobody returns to these pages, however quickly they go back. They stay in view until the new one covers them. */
  private closeBeneath(overlays: readonly NavigableComponent[], duration: number): void {
    for (const overlay of overlays.filter((each) => this.isShown(each))) {
      overlay.transitionOut = new TransitionConfig(TransitionTypes.NONE, duration);
      void this.pop(overlay.componentId, { activate: false, force: true });
    }
  }

  private async pushScreen(component: NavigableComponent): Promise<void> {
    // Two posts of one screen may have built it twice while its code was loading.
    const held = this.heldScreen(component.route.key);
    if (held && held !== component) {
      held.route = component.route;
      await held.onNavigate(component.route);
    }
    const screen = held ?? component;
    runInAction(() => {
      this.state.screens = [...this.state.screens.filter((other) => other !== screen), screen];
      screen.componentState = ComponentState.Ready;
    });
    this.popAll();
    if (held) void this.activate(held);
  }

  /** Closes the overlay with this `componentId`, or the top one. Screens are never closed. */
  async pop(
    componentId = this.state.top?.componentId,
    { transition = true, activate = true, force = false }: PopOptions = {},
  ): Promise<void> {
    const overlay = this.state.overlays.find((open) => open.componentId === componentId);
    if (!overlay) return;
    if (overlay === this.state.top) Keyboard.dismiss();
    const nothingLeft =
      !this.state.screens.length && this.state.openOverlays.every((open) => open === overlay);
    if (nothingLeft && !force && this.states.app.initialized) {
      // Some onboarding steps lead past home, so this may be the first time that it opens.
      if (this.services.app.mayOpenHome) await this.services.app.main();
      return;
    }
    if (transition) await this.transitionOut(overlay);
    if (!this.isOpen(overlay)) return;
    this.remove([overlay]);
    if (activate && this.state.top) void this.activate(this.state.top);
  }

  private async transitionOut(overlay: NavigableComponent): Promise<void> {
    if (overlay.transitionOut.duration <= 0) return;
    runInAction(() => (overlay.componentState = ComponentState.TransitionOut));
    await timeout(overlay.transitionOut.duration);
  }

  /** The overlays (bottom to top), then the screens, whose URI contains these whole segments. */
  getComponentsByUrlFragment(fragment: string): NavigableComponent[] {
    return [...this.state.overlays, ...this.state.screens].filter(({ route }) =>
      matchesWholeSegment(route.uri, fragment),
    );
  }

  /** Closes every overlay whose URI matches. */
  async popByUrlFragment(fragment: string): Promise<void> {
    const found = this.getComponentsByUrlFragment(fragment);
    const last = found.pop();
    this.remove(found);
    if (last) await this.pop(last.componentId);
  }

  /** Closes the pages of something that is gone, and what was asked over them. */
  async closePagesOf(uri: string): Promise<void> {
    const { top } = this.state;
    if (top && this.getComponentsByUrlFragment(uri).includes(top)) this.services.app.ui.withdrawQuestion();
    await this.popByUrlFragment(uri);
  }

  /** Selects the tab that this URI names on the top page. */
  selectTab(uri: string): void {
    const { top } = this.state;
    const tab = this.router.handle(uri)?.match.tab;
    if (top && tab) top.selectedTab = tab;
  }

  /** Changes an open overlay's route, and with it the browser's URL. An older page with that address closes. */
  updateRoute(overlay: NavigableComponent, route: RouteRecord): void {
    overlay.route = route;
    const older = this.upTo(overlay).filter((open) => open !== overlay && open.route.uri === route.uri);
    runInAction(() => (this.state.overlays = this.state.overlays.filter((open) => !older.includes(open))));
  }

  popAll(): void {
    this.remove(this.state.overlays);
  }

  /** Called before a tapped notification's routes open. Does nothing, because open pages may stay. */
  popModals(): void {}

  /** Brings an open overlay forward; false when there is none. */
  sendToTop(fragment?: string, componentId?: number): boolean {
    const overlay = this.state.overlays.find(
      (open) =>
        open.componentId === componentId || (fragment && matchesWholeSegment(open.route.uri, fragment)),
    );
    if (!overlay) return false;
    this.remove([overlay]);
    this.pushOverlay(overlay, NavigationPushTypes.ADDITION);
    return true;
  }

  private async activate(component: NavigableComponent): Promise<void> {
    try {
      await component.onActive();
    } catch (error) {
      Logger.error('NAVIGATION', error);
    }
  }

  /** Open and not closing, or the tab beneath all overlays. */
  private isShown(component: NavigableComponent): boolean {
    return this.state.openOverlays.includes(component) || this.state.screens.at(-1) === component;
  }

  private isOpen(component: NavigableComponent): boolean {
    return this.state.overlays.includes(component);
  }

  private remove(overlays: readonly NavigableComponent[]): void {
    if (!overlays.length) return;
    runInAction(() => {
      this.state.overlays = this.state.overlays.filter((open) => !overlays.includes(open));
    });
  }
}
