/**
 * Starts an Android bundle and prints how many of its modules were evaluated, as JSON. It runs as a process of its own,
 * since nothing else stops an app's timers: `node phoneStart.ts <bundle> [<back end>]`. With a back end it signs in and
 * then counts a second, warm start.
 */
import { readFileSync } from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
import { createContext, Script } from 'node:vm';
import { phoneGlobals } from './phoneHost.ts';

const [bundle, backEnd] = process.argv.slice(2) as [string, string?];
const script = new Script(readFileSync(bundle, 'utf8'), { filename: bundle });
const storage = new Map<string, string>();

function launch() {
  const evaluated: { exports: any }[] = [];
  /** For each text and test id, the number of modules evaluated when it was first rendered. */
  const rendered = new Map<unknown, number>();
  const phone = createContext(
    phoneGlobals(storage, ({ text, testID }) => {
      if (!rendered.has(text ?? testID)) rendered.set(text ?? testID, evaluated.length);
    }),
  );
  // Metro defines each module by `__d`, and calls its factory when the module is first needed.
  let define: (factory: Function, ...rest: unknown[]) => void;
  const counting = (factory: Function, ...rest: unknown[]) =>
    define((...args: any[]) => (evaluated.push(args[4]), factory(...args)), ...rest);
  Object.defineProperty(phone, '__d', {
    get: () => counting,
    set(real) {
      define = real;
    },
  });
  script.runInContext(phone);
  const atLoad = evaluated.length;
  Object.defineProperty(phone, 'fetch', {
    value: (url: string, request: RequestInit) =>
      fetch(String(url).replace(/^.*?(?=\/api)/, backEnd!), { ...request, signal: null }),
  });
  phone.RN$AppRegistry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
  const findStores = () => evaluated.find(({ exports }) => exports?.Stores)?.exports.default;
  return { atLoad, rendered, findStores };
}

async function until<T>(what: string, find: () => T): Promise<NonNullable<T>> {
  for (const end = Date.now() + 60_000; Date.now() < end; await sleep(20)) {
    const found = find();
    if (found) return found;
  }
  throw new Error(`The phone bundle did not get to ${what}.`);
}

/** Leaves a session and the offline copies in the storage, and returns the name of the first meet. */
async function signIn(): Promise<string> {
  const { services, states } = await until('its stores', launch().findStores);
  await until('the first page', () => states.app.initialized);
  await services.auth.loginWithEmail('linh@demo.test', 'let-us-play');
  const { name } = await until('the meets', () => states.meets.currentMeets[0]);
  await until('the offline copy', () => [...storage.values()].some((copy) => copy.includes('"meets":[{')));
  return name;
}

const goal = backEnd ? await signIn() : 'blank';
const { atLoad, rendered } = launch();
const atGoal = await until(`"${goal}"`, () => rendered.get(goal));
console.log(JSON.stringify({ atLoad, atSplash: rendered.get('splash') ?? atGoal, atGoal }));
process.exit();
