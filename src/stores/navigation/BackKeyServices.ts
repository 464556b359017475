import { reaction } from 'mobx';
import i18n from '~/common/i18n';
import { urlEncoded } from '~/common/utilities';
import { backKey } from '~/platform/back-key';
import { systemToast } from '~/platform/system-toast';
import { BaseService } from '../base';
import type { NavigableComponent } from './types';

const SECOND_PRESS = 3000;

const pathOf = (uri: string) => uri.split('?')[0]!;

/**
 * Going back closes the top overlay. With none left, a browser returns to the previous tab and then leaves
 * the app; Android leaves it on a second press.
 */
export class BackKeyServices extends BaseService {
  private stop: (() => void)[] = [];
  private lastPress = 0;
  /** The tabs that Back returns through, each once, ending with the current one. */
  private visited: NavigableComponent[] = [];

  listen(): void {
    for (const stop of this.stop) stop();
    this.lastPress = Date.now();
    const { navigation } = this.states;
    this.stop = [
      backKey.listen({
        onPress: () => this.press(),
        onBack: () => this.goBack(),
        onForward: (uri) => this.goForward(uri),
        onEscape: () => void this.closeTop(),
      }),
      reaction(
        () => [this.address, navigation.screens, navigation.openOverlays],
        () => this.showAddress(),
        { fireImmediately: true },
      ),
    ];
  }

  private showAddress(): void {
    const { openOverlays, screens } = this.states.navigation;
    const current = screens.slice(-1);
    const earlier = this.visited.filter((screen) => screens.includes(screen) && screen !== current[0]);
    this.visited = [...earlier, ...current];
    const { address } = this;
    if (address) backKey.showAddress(address, this.visited.length + openOverlays.length - 1);
  }

  /** The last overlay may be a blocking one: the terms, a forced upgrade or the welcome page. */
  private get canCloseTop(): boolean {
    const { openOverlays, screens } = this.states.navigation;
    const { length } = openOverlays;
    return length > 0 && (length > 1 || screens.length > 0 || this.services.app.mayOpenHome);
  }

  private closeTop(): boolean {
    if (!this.canCloseTop) return false;
    void this.services.navigation.pop();
    return true;
  }

  private async goBack(): Promise<boolean> {
    const { navigation } = this.services;
    if (this.canCloseTop) {
      await navigation.pop();
      return true;
    }
    const previous = this.visited.at(-2);
    if (!previous) return false;
    this.visited.pop();
    await navigation.post(previous.route.uri);
    return true;
  }

  /** A sheet or a form has the URL of the page beneath it, and is not reopened. */
  private async goForward(uri: string): Promise<void> {
    const { app, navigation } = this.services;
    const isOpen = pathOf(uri) === pathOf(this.address ?? '');
    if (!isOpen && app.mayOpenHome && navigation.router.isAddressable(uri)) await navigation.post(uri);
  }

  private press(): boolean {
    if (this.closeTop()) return true;
    if (Date.now() - this.lastPress <= SECOND_PRESS) return false;
    this.lastPress = Date.now();
    systemToast(i18n.s('common:tap_back_again'));
    return true;
  }

  /**
   * The URL of the topmost addressable page, which for a sheet or a form is the page beneath it. It includes
   * the tab, but not the rest of the query, which may contain a private meet's access token.
   */
  private get address(): string | undefined {
    const { openOverlays, screens, activeUri } = this.states.navigation;
    const page = [...screens.slice(-1), ...openOverlays].findLast((open) =>
      this.services.navigation.router.isAddressable(open.route.uri),
    );
    if (!page) return activeUri?.split('?')[0];
    return pathOf(page.route.uri) + (page.selectedTab ? `?tab=${urlEncoded(page.selectedTab)}` : '');
  }
}
