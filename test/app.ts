import type { Stores } from '~/stores';
import type { NavigableComponent, RouteRecord } from '~/stores/navigation';
import { network } from './network';

// The first test of a fresh clone waits until the whole app is compiled.
jest.setTimeout(60_000);

// Each new process loads the app anew. These keep nothing of it, and take as long to load as all of our own code.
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

/** What outlives the process on a device. */
export const device = new Map<string, string>();

const localStorage = new Proxy({} as Storage, {
  get: (_, name) =>
    ({
      getItem: (key: string) => device.get(key) ?? null,
      setItem: (key: string, text: string) => void device.set(key, text),
      removeItem: (key: string) => void device.delete(key),
    })[name as string],
  ownKeys: () => [...device.keys()],
  getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
});

let pages = 0;

/** A page that draws nothing. */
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

/** Where there is a document, the client looks for the sockets and timers of a browser. */
function loadLiveClient() {
  const { document } = globalThis;
  Reflect.deleteProperty(globalThis, 'document');
  const client = jest.requireActual('mqtt/index');
  Object.assign(globalThis, { document });
  return client;
}

interface Launch {
  /** Where the back end is; without one the app is offline. */
  url?: string;
  /** Of the app, with the build number. */
  version?: string;
  /** The link that opened the app. */
  link?: string;
}

/**
 * The app without its views, in a new process: only what lies in `device` is left of an earlier one. Pages of any
 * address open.
 */
export async function launch({
  url = 'http://localhost:1',
  version = '1.0 (1)',
  link,
}: Launch = {}): Promise<Stores> {
  await quit();
  haste = HASTE;
  jest.resetModules();
  jest.doMock('mqtt', loadLiveClient);
  // What fails on the way, and every step of navigation, is told in the log.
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
  // Loading the app puts that of phones in its place, which needs native code.
  Object.assign(globalThis, { fetch: network.fetch });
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
/** A launched app waits this many times shorter than on a phone, so everything still happens in the same order. */
const HASTE = 10;
let haste = 1;

function takeTimers(): void {
  const take = (act: () => void, wait = 0, ...rest: []) => {
    const timer = startTimer(act, wait / haste, ...rest);
    // What an app still means to do keeps no finished test waiting.
    timer.unref?.();
    timers.add(timer);
    return timer;
  };
  globalThis.setTimeout = Object.assign(take, startTimer);
}
takeTimers();

/** Waits by the clock on the wall, as the back end does. */
export const pause = (milliseconds: number) => new Promise((go) => startTimer(go, milliseconds));

/** The system ends the process: nothing is saved any more, and nothing tried again. */
export async function quit(): Promise<void> {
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

/** Waits for something that happens soon, and says what it was when it does not. */
export async function eventually(isSo: () => unknown, patience = 4000): Promise<void> {
  for (const end = Date.now() + patience; Date.now() < end; await pause(10)) if (isSo()) return;
  throw new Error(`Still not so: ${isSo}`);
}
