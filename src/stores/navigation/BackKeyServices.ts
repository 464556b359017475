import { reaction } from 'mobx';
import i18n from '~/common/i18n';
import { backKey } from '~/platform/back-key';
import { systemToast } from '~/platform/system-toast';
import { BaseService } from '../base';
import type { NavigableComponent } from './types';

const SECOND_PRESS = 3000;

/** Going back closes the top overlay; where nothing is left to close, a second press within a moment leaves the app. */
export class BackKeyServices extends BaseService {
  private stop: (() => void)[] = [];
  private lastPress = 0;

  listen(): void {
    for (const stop of this.stop) stop();
    this.lastPress = Date.now();
    this.stop = [
      backKey.listen(
        () => this.press(),
        () => void this.closeTop(),
      ),
      reaction(
        () => this.address,
        (address) => address && backKey.showAddress(address),
        { fireImmediately: true },
      ),
    ];
  }

  private closeTop(): boolean {
    const { overlays, screens } = this.states.navigation;
    // The last overlay may be one that nobody may pass: the terms, a forced upgrade, the welcome page.
    const somethingBelow = overlays.length > 1 || screens.length > 0 || this.services.app.mayOpenHome;
    if (!overlays.length || !somethingBelow) return false;
    void this.services.navigation.pop();
    return true;
  }

  private press(): boolean {
    if (this.closeTop()) return true;
    if (Date.now() - this.lastPress <= SECOND_PRESS) return false;
    this.lastPress = Date.now();
    systemToast(i18n.s('common:tap_back_again'));
    return true;
  }

  /**
   * The topmost page that a browser comes back to by its address: under a sheet or a form, the page that it lies on.
   * With its tab, but without the rest of the query, which may hold the key to a private meet.
   */
  private get address(): string | undefined {
    const { overlays, screens, activeUri } = this.states.navigation;
    const pathOf = ({ route }: NavigableComponent) => route.uri.split('?')[0]!;
    const page = [...screens.slice(-1), ...overlays].findLast((open) =>
      this.services.navigation.router.isAddressable(pathOf(open)),
    );
    if (!page) return activeUri?.split('?')[0];
    return pathOf(page) + (page.selectedTab ? `?tab=${encodeURIComponent(page.selectedTab)}` : '');
  }
}
