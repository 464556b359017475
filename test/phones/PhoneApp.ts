import { cleanup, fireEvent, render, screen } from '@testing-library/react-native/pure';
import { createElement } from 'react';
import type { Stores } from '~/stores';
import { network } from '../network';
import type { Row, Visit } from '../sweep/Row';
import { namelessControls } from './namelessControls';

/** For a machine that is busy with other work. */
const TIMEOUT = 300_000;
const PRESSABLE = /^(button|tab|link|radio|checkbox|switch|menuitem)$/;

const measured = new WeakSet<object>();

/** There is no layout engine here, so views that wait for their size get one layout event. */
function reportLayouts(): void {
  const event = { nativeEvent: { layout: { x: 0, y: 0, width: 390, height: 400 } }, persist() {} };
  for (const view of screen.container.queryAll((each) => each.props.onLayout && !measured.has(each))) {
    measured.add(view);
    view.props.onLayout(event);
  }
}

/** Timers and responses update the views on their own here, as on a phone, and not within `act`. */
async function until<T>(what: string, find: () => T): Promise<NonNullable<T>> {
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  // Queries share the thread with the app and are slow on a large tree, so the polling backs off.
  for (let pause = 20, end = Date.now() + TIMEOUT; Date.now() < end; pause = Math.min(pause * 1.5, 500)) {
    await new Promise((resolve) => setTimeout(resolve, pause));
    const found = find();
    if (found) return found;
    reportLayouts();
  }
  const shown = screen
    .queryAllByText(/./)
    .flatMap(({ children }) => children.filter((child) => typeof child === 'string'));
  throw new Error(`Timed out waiting for ${what}. The screen shows: ${shown.join(' | ').slice(-600)}`);
}

/** The real root view and start-up with the phone's platform files, against a real back end. */
export class PhoneApp {
  private stores!: Stores;
  private pendingRequests = 0;

  /** `routes` are compiled first, which blocks the thread for so long that requests would time out meanwhile. */
  async start(url: string, routes: ReadonlySet<string> = new Set()): Promise<void> {
    process.env.EXPO_PUBLIC_API_BASE_URL = `${url}/api`;
    require('~/platform/engine');
    const { start } = require('~/entry') as typeof import('~/entry');
    this.stores = (require('~/stores') as typeof import('~/stores')).default;
    // Replaces the one that Expo has just installed, which needs native code.
    Object.assign(globalThis, { fetch: this.fetch });
    const { AppRoutes } = require('~/navigation/routes') as typeof import('~/navigation/routes');
    // oxlint-disable-next-line no-await-in-loop -- there is only one thread
    for (const route of AppRoutes) if (routes.has(route.pattern)) await route.importComponent();
    await this.mount();
    await start();
  }

  /** Also runs after a failed row, whose render error would leave the error page up for all later rows. */
  async mount(): Promise<void> {
    const { Root } = require('~/root/Root') as typeof import('~/root/Root');
    this.stores.services.navigation.popAll();
    await cleanup();
    await render(createElement(Root));
    Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  }

  private readonly fetch = (url: string, request?: RequestInit) => {
    this.pendingRequests += 1;
    return network.fetch(url, request).finally(() => (this.pendingRequests -= 1));
  };

  async signIn(email: string, password: string): Promise<void> {
    await this.tap(/Log in$/);
    const fields = { Email: email, Password: password };
    for (const [label, text] of Object.entries(fields))
      await fireEvent.changeText(await until(label, () => screen.queryAllByLabelText(label).at(-1)), text);
    await this.tap('Log in');
    const { app, auth } = this.stores.states;
    await until(
      'the sign-in',
      () => auth.isLoggedIn && app.initialized && !/auth|splash/.test(this.topRoute ?? ''),
    );
    await this.settle();
  }

  async signOut(): Promise<void> {
    await this.settle();
    await this.stores.services.auth.logout();
    // The app keeps the last user's language, and the next sign-in looks for English.
    (require('~/common/i18n') as typeof import('~/common/i18n')).default.init('en');
    await this.stores.services.navigation.post('/overlays/auth/welcome');
  }

  /** Opens a row of the page sweep, and throws unless its page is on top, shows its text and names its controls. */
  async open(row: Row, { uri, data = {}, over }: Visit): Promise<void> {
    const { navigation } = this.stores.services;
    navigation.popAll();
    // iOS shows one dialog at a time, so one that an earlier row left open would hold back this row's.
    if (row.taps?.length) await this.mount();
    if (row.user) await navigation.post('/screens/home');
    if (over) {
      await navigation.post(over);
      await this.settle();
    }
    const posted = { ...data, ...(await row.models?.(this.stores, data)) };
    await navigation.post(uri, posted, row.callback ? () => {} : undefined);
    for (const name of row.taps ?? []) await this.tap(name);

    const loosely = { exact: false };
    await until(
      `"${row.text}"`,
      () => screen.queryAllByText(row.text, loosely)[0] ?? screen.queryAllByLabelText(row.text, loosely)[0],
    );
    await this.settle();
    expect(this.topRoute).toBe(row.route);
    expect(namelessControls()).toEqual([]);
  }

  private async tap(name: string | RegExp): Promise<void> {
    await this.settle();
    await fireEvent.press(
      await until(`a control named "${name}"`, () => screen.queryAllByRole(PRESSABLE, { name }).at(-1)),
    );
  }

  private get topRoute(): string | undefined {
    const { services, states } = this.stores;
    return services.navigation.router.handle(states.navigation.activeUri ?? '')?.route.pattern;
  }

  private async settle(): Promise<void> {
    await until('the responses', () => this.pendingRequests === 0);
  }
}
