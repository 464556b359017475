import type { Stores } from '~/stores';
import type { NavigableComponent, RouteRecord } from '~/stores/navigation';
import { network } from './network';

// Each simulated launch reloads the app's modules. These libraries keep no app state, and take as long to
// load as all of our own code, so they are shared.
for (const library of [
  'react-native',
  'expo',
  'expo-asset',
  'expo-clipboard',
  'expo-constants',
  'htmlparser2',
]) {
  const loaded = require(library);
  jest.doMock(library, () => loaded);
}

/** Device storage, which survives a restart. */
export const device = new Map<string, string>();
/** How many characters a browser keeps for a site. */
const QUOTA = 5_000_000;

const localStorage = new Proxy({} as Storage, {
  get: (_, name) =>
    ({
      getItem: (key: string) => device.get(key) ?? null,
      setItem(key: string, text: string) {
        if (text.length > QUOTA) throw new Error('QuotaExceededError');
        device.set(key, text);
      },
      removeItem: (key: string) => void device.delete(key),
    })[name as string],
  ownKeys: () => [...device.keys()],
  getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
});

let pages = 0;

/** A page that renders nothing. */
const pageOf = (type: number) =>
  class implements NavigableComponent {
    readonly componentId = ++pages;
    componentType = type;
    componentName = 'Page';
    statusBarColor = '';
    transitionIn = { duration: 0 } as NavigableComponent['transitionIn'];
    transitionOut = { duration: 0 } as NavigableComponent['transitionOut'];
    componentState = -2;
    route: RouteRecord;
    constructor(_props: object, route: RouteRecord) {
      this.route = route;
    }
    onNavigate() {}
    onActive() {}
    onResume() {}
    async componentDidMount() {}
    componentWillUnmount() {}
    render() {
      return null;
    }
  };

/** When `document` exists, the client uses the browser's sockets and timers. */
function loadLiveClient() {
  const { document } = globalThis;
  Reflect.deleteProperty(globalThis, 'document');
  const client = jest.requireActual('mqtt/index');
  Object.assign(globalThis, { document });
  return client;
}

interface Launch {
  /** The back end's URL; without one the app is offline. */
  url?: string;
  /** The app version, with the build number. */
  version?: string;
  /** The link that opened the app. */
  link?: string;
}

/**
 * Launches the app without its views, simulating a new process: only `device` survives from an earlier
 * launch. Any URI opens a stub page.
 */
export async function launch({
  url = 'http://localhost:1',
  version = '1.0 (1)',
  link,
}: Launch = {}): Promise<Stores> {
  await quit();
  timerSpeedup = TIMER_SPEEDUP;
  jest.resetModules();
  jest.doMock('mqtt', loadLiveClient);
  // Silences the logs of failed requests and navigation steps.
  for (const level of ['debug', 'warn'] as const) jest.spyOn(console, level).mockImplementation(() => {});
  const history = { state: null, pushState() {}, replaceState() {} };
  const location = { href: link ?? `${url}/`, pathname: '', search: '' };
  const ignoreEvents = { addEventListener() {}, removeEventListener() {} };
  const document = { title: '', cookie: '' };
  Object.assign(globalThis, {
    window: globalThis,
    localStorage,
    history,
    location,
    document,
    ...ignoreEvents,
  });
  process.env.EXPO_PUBLIC_API_BASE_URL = `${url}/api`;
  process.env.EXPO_PUBLIC_WEB_BASE_URL = url;
  const { Configuration } = require('~/common/configuration') as typeof import('~/common/configuration');
  const { Storage } = require('~/common/storage') as typeof import('~/common/storage');
  await Promise.all([Configuration.init(), Storage.init(version)]);
  const { default: stores } = require('~/stores') as typeof import('~/stores');
  (require('mobx') as typeof import('mobx')).configure({ enforceActions: 'never' });
  // Loading the app installs the native `fetch`, which cannot run here.
  Object.assign(globalThis, { fetch: untilQuit(network.fetch) });
  const { preferredLocales } = require('~/platform/locale') as typeof import('~/platform/locale');
  (require('~/common/i18n') as typeof import('~/common/i18n')).default.init(preferredLocales()[0]);
  await stores.init();
  stores.services.navigation.setRoutes(routes());
  Object.assign(stores.states.app.device, { version: version.split(' ')[0], readableVersion: version });
  await stores.services.app.reset();
  running = stores;
  return stores;
}

let running: Stores | undefined;
const timers = new Set<ReturnType<typeof setTimeout>>();
const startTimer = globalThis.setTimeout;
/** Timers of a launched app run this many times faster than on a phone, in the same order. */
const TIMER_SPEEDUP = 10;
let timerSpeedup = 1;

function takeTimers(): void {
  const take = (act: () => void, wait = 0, ...rest: []) => {
    const timer = startTimer(act, wait / timerSpeedup, ...rest);
    // The app's pending timers must not keep a finished test alive.
    timer.unref?.();
    timers.add(timer);
    return timer;
  };
  globalThis.setTimeout = Object.assign(take, startTimer);
}
takeTimers();

/** Waits in real time, like the back end. */
export const pause = (milliseconds: number) => new Promise((go) => startTimer(go, milliseconds));

let quits = 0;

/** Withholds responses that arrive after the app was quit, which would write into the next one's storage. */
const untilQuit =
  (fetch: typeof network.fetch): typeof network.fetch =>
  (...request) =>
    new Promise((resolve, reject) => {
      const before = quits;
      fetch(...request).then(
        (response) => before === quits && resolve(response),
        (error) => before === quits && reject(error),
      );
    });

/** Simulates the system killing the process: nothing more is saved or retried. */
export async function quit(): Promise<void> {
  quits += 1;
  if (!running) return;
  const { auth, app } = running.states;
  running = undefined;
  for (const timer of timers) clearTimeout(timer);
  timers.clear();
  const kept = [...device];
  auth.token = null;
  await app.mqttGateway.disconnect();
  device.clear();
  for (const [key, text] of kept) device.set(key, text);
}

function routes() {
  const { ComponentType, NavigationPushTypes, Route } =
    require('~/stores/navigation') as typeof import('~/stores/navigation');
  const { Overlay, Screen } = ComponentType;
  const page = (type: number) => async () => ({ default: pageOf(type) });
  const over = { pushType: NavigationPushTypes.ADDITION };
  return [
    new Route('/screens/:name', page(Screen), { componentType: Screen, addressable: true }),
    new Route('/overlays/upgrade-app-alert-box/', page(Overlay), over),
    new Route('/overlays/help/popups/:name', page(Overlay), over),
    new Route('/overlays/:a(/)(:b)(/:c)(/:d)(/:e)', page(Overlay)),
  ];
}

/** Long enough for a machine that does much else besides. */
const TIMEOUT = 30_000;

/** Polls until a condition is true, and fails with its description on timeout. */
export async function eventually(isSo: () => unknown): Promise<void> {
  for (const end = Date.now() + TIMEOUT; Date.now() < end; await pause(10)) if (isSo()) return;
  throw new Error(`Still not so: ${isSo}`);
}
