import { Logger } from '~/common/logging';
import stores from '~/stores';
import { ComponentState, type NavigableComponent } from '~/stores/navigation';

interface RefreshRuntime {
  performReactRefresh(): void;
}

/** A new instance at the same route and tab if the page's class was edited, or else the page itself. */
async function rebuild(page: NavigableComponent): Promise<NavigableComponent> {
  const Page = stores.services.navigation.router.handle(page.route.uri)?.route.Component;
  if (!Page || page.constructor === Page) return page;
  const fresh = new Page({}, page.route);
  await fresh.onNavigate(page.route);
  fresh.selectedTab = page.selectedTab;
  fresh.componentState = ComponentState.Ready;
  return fresh;
}

async function rebuildEditedPages(): Promise<void> {
  const { navigation } = stores.states;
  for (const route of stores.services.navigation.router.routes)
    if (route.Component) route.Component = (await route.componentConstructor()).default;
  for (const page of [...navigation.screens, ...navigation.overlays]) {
    const fresh = await rebuild(page);
    if (fresh === page) continue;
    const swap = (open: NavigableComponent) => (open === page ? fresh : open);
    navigation.screens = navigation.screens.map(swap);
    navigation.overlays = navigation.overlays.map(swap);
  }
}

/** For development. Fast Refresh remounts only the components that React created, and navigation creates pages itself. */
export function rebuildPagesOnFastRefresh(): void {
  const globals = globalThis as Record<string, unknown>;
  const runtime = globals[`${globals.__METRO_GLOBAL_PREFIX__ ?? ''}__ReactRefresh`] as
    | RefreshRuntime
    | undefined;
  if (!runtime) return;
  const refresh = runtime.performReactRefresh.bind(runtime);
  runtime.performReactRefresh = () => {
    refresh();
    rebuildEditedPages().catch((error) => Logger.error('FAST REFRESH', error));
  };
}
