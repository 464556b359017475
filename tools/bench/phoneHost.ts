/**
 * As much of an Android phone as the release bundle needs to start in Node: the globals that React Native's and Expo's
 * native sides install. All JavaScript is real, React Native's own included. Native calls do nothing, except for
 * storage, layout and HTTP.
 */
import { randomFillSync, randomUUID } from 'node:crypto';
import { createRequire } from 'node:module';

const WINDOW = { width: 390, height: 844, scale: 1, fontScale: 1 };
/**
 * The height of any measured node without `flex`, so that about eight rows fit the window.
 */
const ROW_HEIGHT = 100;

/** Optional modules that a release of this app lacks. */
const ABSENT = ['ExpoGo', 'ExpoUpdates', 'EXDevLauncher', 'ExpoObserve'];

/**
 * Serves wherever the bundle extends or constructs a native class. It accepts listeners but never
 * calls them.
 */
class NativeClass {
  addListener = () => ({ remove() {} });
}

/** A native module: any method that is not given does nothing. */
const nativeModule = (given: object = {}): any =>
  new Proxy(given, {
    // The order of these checks matters. Given members win. Symbols, `then` and names that begin
    // with two capitals or underscores, such as `MAX_SIZE`, stay undefined if not given: a
    // do-nothing `then` would leave an `await` of the module pending forever. After that the name
    // decides: `Player` is a class, `loadAsync` returns a promise, and `play` returns undefined.
    get(target: any, name) {
      if (name in target || typeof name !== 'string' || /^([A-Z_]{2}|then$)/.test(name)) return target[name];
      if (/^[A-Z]/.test(name)) return NativeClass;
      if (name === 'getConstants') return () => ({});
      if (name === 'addListener') return () => ({ remove() {} });
      return name.endsWith('Async') ? async () => undefined : () => undefined;
    },
  });

/**
 * Looks modules up by name. A name that is not given still yields a module, over an empty object,
 * so new native dependencies need an entry only if their answers matter. Absent ones are null.
 * Each read makes a new proxy, but over the same given object.
 */
const modules = (given: Record<string, object>): any =>
  new Proxy(given, { get: (_, name: string) => (ABSENT.includes(name) ? null : nativeModule(given[name])) });

/**
 * Wraps values for modules that hand them out by `getConstants`, which would otherwise return an
 * empty object.
 */
const constants = (values: object) => ({ getConstants: () => values });

function reactNativeModules() {
  return modules({
    AppState: constants({ initialAppState: 'active' }),
    DeviceInfo: constants({ Dimensions: { window: WINDOW, screen: WINDOW } }),
    PlatformConstants: constants({ Version: 35, reactNativeVersion: {} }),
    SourceCode: constants({ scriptURL: 'assets://index.android.bundle' }),
    IntentAndroid: { getInitialURL: async () => null },
    NativePerformanceCxx: { now: () => performance.now(), timeOrigin: () => performance.timeOrigin },
    NativeMicrotasksCxx: { queueMicrotask },
    NativeDOMCxx: {
      // Calls back at once with x, y, width and height: 390 by 844 for a node with `flex`, and 390
      // by 100 for any other.
      measureLayout: (node: Node, _relativeTo: Node, _onFail: unknown, done: (...box: number[]) => void) =>
        done(0, 0, WINDOW.width, node.props.flex ? WINDOW.height : ROW_HEIGHT),
    },
  });
}

function expoModules(storage: Map<string, string>) {
  const granted = async () => ({ granted: true, status: 'granted' });
  return {
    EventEmitter: NativeClass,
    NativeModule: NativeClass,
    SharedObject: NativeClass,
    SharedRef: NativeClass,
    uuidv4: randomUUID,
    getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    modules: modules({
      ExponentConstants: { manifest: '{}' },
      ExpoApplication: {
        nativeApplicationVersion: '99.0.0',
        nativeBuildVersion: '1',
        getInstallReferrerAsync: async () => '',
      },
      ExpoCrypto: { getRandomValues: randomFillSync, randomUUID },
      ExpoDevice: { osName: 'Android', modelId: 'phone', modelName: 'Phone', isDevice: true },
      ExpoFontLoader: { getLoadedFonts: () => [] },
      ExpoLocalization: { getLocales: () => [{ languageTag: 'en-US' }] },
      ExpoNetwork: { getNetworkStateAsync: async () => ({ type: 'WIFI', isConnected: true }) },
      ExpoNotificationPermissionsModule: { getPermissionsAsync: granted, requestPermissionsAsync: granted },
      ExpoSecureStore: {
        // A missing key gives null here, but undefined in `getString` below.
        getValueWithKeySync: (key: string) => storage.get(key) ?? null,
        // The value comes before the key, the reverse of `set` below.
        setValueWithKeySync: (value: string, key: string) => storage.set(key, value),
      },
    }),
  };
}

/**
 * Every hybrid object and every storage asked for leads to this one file. Its map is also that of
 * the secure store, so the two see each other's keys.
 */
function mmkv(storage: Map<string, string>) {
  const file = nativeModule({
    getString: (key: string) => storage.get(key),
    set: (key: string, value: string) => storage.set(key, value),
    remove: (key: string) => storage.delete(key),
    getAllKeys: () => [...storage.keys()],
  });
  // Read from the installed package, so that it follows an upgrade without a change here.
  const { version } = createRequire(import.meta.url)('react-native-nitro-modules/package.json');
  return nativeModule({ version, createHybridObject: () => nativeModule({ createMMKV: () => file }) });
}

/**
 * Stands for a native view. Only its props are kept, as `measureLayout` needs `flex`.
 */
interface Node {
  props: Record<string, unknown>;
}

/** Reports the props of each native view that React creates. */
function renderer(onView: (props: Node['props']) => void) {
  // Hands back the same node and ignores new props and children. So `onView` hears of a view once,
  // when it is created, and a text that changes later goes unreported.
  const clone = (node: Node) => node;
  return nativeModule({
    createNode(_tag: number, _name: string, _root: number, props: Node['props'] | null) {
      onView(props ?? {});
      return { props: props ?? {} };
    },
    cloneNodeWithNewChildren: clone,
    cloneNodeWithNewProps: clone,
    cloneNodeWithNewChildrenAndProps: clone,
  });
}

/**
 * Builds the global object for one launch. A context of `node:vm` has only the language's own
 * built-ins, so timers and encoders must be passed in as well. Launches that get the same
 * `storage` find what earlier ones saved, which makes a start warm.
 */
export function phoneGlobals(storage: Map<string, string>, onView: (props: Node['props']) => void) {
  return {
    RN$Bridgeless: true,
    RN$registerCallableModule() {},
    __nativeComponentRegistry__hasComponent: () => true,
    nativeModuleProxy: reactNativeModules(),
    nativeFabricUIManager: renderer(onView),
    expo: expoModules(storage),
    NitroModulesProxy: mmkv(storage),
    HermesInternal: { hasPromise: () => true },
    setTimeout,
    clearTimeout,
    setInterval,
    clearInterval,
    // A frame is a timer of 16 ms, which is why `clearTimeout` can cancel it.
    requestAnimationFrame: (draw: (time: number) => void) => setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    TextEncoder,
    atob,
    btoa,
  };
}
