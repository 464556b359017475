import { act, configure as configureQueries, render } from '@testing-library/react-native';
import { configure } from 'mobx';
import type { ReactNode } from 'react';
import { Configuration } from '~/common/configuration';
import i18n from '~/common/i18n';
import { BaseScreen } from '~/components/base';
import { AppRoutes } from '~/navigation/routes';
import { Navigation } from '~/navigation/views/Navigation';
import { Widgets } from '~/root/Widgets';
import stores from '~/stores';
import { type ApiUser, as as asUser } from './api/user';
import { network } from './network';
import { type BackEnd, startBackEnd } from './server';

// A file that imports this one gets its own back end, freshly seeded for each test.

let server: BackEnd;

beforeAll(async () => {
  server = await startBackEnd();
  process.env.EXPO_PUBLIC_API_BASE_URL = `${server.url}/api`;
  const location = new URL(server.url);
  Object.assign(globalThis, {
    fetch: network.fetch,
    location,
    addEventListener() {},
    removeEventListener() {},
  });
  configure({ enforceActions: 'never' });
  configureQueries({ asyncUtilTimeout: 30_000 });
  for (const level of ['debug', 'warn'] as const) jest.spyOn(console, level).mockImplementation(() => {});
  await Configuration.init();
  await stores.states.init();
  stores.services.navigation.setRoutes(AppRoutes);
});

beforeEach(() => server.dev('POST', 'reset', { world: 'full' }));

afterEach(async () => {
  // Responses still in flight are dropped from here on.
  stores.states.auth.token = null;
  await stores.services.app.initAPIGateway();
  await stores.services.app.reset();
});

afterAll(() => server.stop());

/** The development endpoints, such as `dev('PUT', 'faults', [{ path: '/meets/*', status: 500 }])`. */
export const dev: BackEnd['dev'] = (...request) => server.dev(...request);

/** A demo user who acts through the API. */
export const as = (who: string): Promise<ApiUser> => asUser(server, who);

/** Signs the app in as a demo user, without rendering anything. */
export async function signIn(user: string): Promise<void> {
  const { services, states } = stores;
  const session = await dev('POST', 'sign-in', { email: `${user}@demo.test` });
  i18n.init('en');
  states.auth.token = session.auth_token;
  states.user.userId = session.user_id;
  await services.app.initAPIGateway();
  await services.app.syncVariables();
  await services.user.loadUser();
  states.app.initialized = true;
}

/** Renders a view with the app's dialogs and toasts. */
export const renderWithDialogs = (view: ReactNode) =>
  render(
    <>
      {view}
      <Widgets />
    </>,
  );

interface Options {
  /** The demo user who is signed in. */
  user?: string;
  data?: Record<string, unknown>;
  callback?: (...values: any[]) => void;
}

/**
 * Opens a route against the real back end, with navigation, dialogs and toasts, but without live updates. Once per
 * test. It does not wait for the page's data: use `await screen.findByText(…)`.
 */
export async function openPage(uri: string, { user = 'linh', data, callback }: Options = {}): Promise<void> {
  const { services } = stores;
  await signIn(user);
  // An overlay that closes needs something beneath it, or the app would open the home screen.
  await services.navigation.push(new BaseScreen());
  await renderWithDialogs(<Navigation />);
  if (!services.navigation.router.handle(uri)) throw new Error(`No route matches ${uri}`);
  await act(() => services.navigation.post(uri as never, data as never, callback as never));
}
