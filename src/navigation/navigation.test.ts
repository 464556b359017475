/*
 * Tests how URIs resolve to routes and how the stack of open pages changes when pages are posted,
 * replaced and closed. The tests drive the shared navigation service and read the result from the
 * shared navigation state, so `beforeEach` resets both that state and the `life` log. Time is
 * faked: a `pop` that is not awaited is still under way until `settle` moves the clock, which lets
 * a test act in the middle of a closing.
 */
import { BaseOverlay, BaseScreen } from '~/components/base';
import stores from '~/stores';
import { ComponentState, ComponentType, NavigationPushTypes, Route } from '~/stores/navigation';
import { Router } from '~/stores/navigation/Router';

const { navigation } = stores.services;
const state = stores.states.navigation;
/**
 * `Page` closes over this array, so it is emptied in place between tests and never replaced.
 */
const life: string[] = [];

class Page extends BaseOverlay {
  override async onActive() {
    life.push(`active ${this.route.uri}`);
  }
}
class Refused extends BaseOverlay {
  override async onNavigate() {
    return ComponentState.Purge;
  }
}
class Home extends BaseScreen {}

const page = async () => ({ default: Page });
const { ADDITION } = NavigationPushTypes;
/**
 * Order matters: `/overlays/meet/by-ref/AB12` also fits the last pattern, as meetId "by-ref" and
 * tab "AB12", so the literal row must come first.
 */
const routes = [
  new Route('/screens/home', async () => ({ default: Home }), {
    componentType: ComponentType.Screen,
    tabBarItem: 'home',
  }),
  new Route('/overlays/refused', async () => ({ default: Refused }), { pushType: ADDITION }),
  new Route('/overlays/replace-all', page),
  new Route('/overlays/meet/by-ref/:ref', page, { pushType: ADDITION }),
  new Route('/overlays/meet/:meetId(/:tab)', page, { pushType: ADDITION }),
];

const open = () => state.overlays.map(({ route }) => route.uri);
/**
 * The async variant also lets promise callbacks run between timers, which page changes that mix
 * timers and awaits need.
 */
const settle = () => jest.advanceTimersByTimeAsync(300);

beforeEach(async () => {
  jest.useFakeTimers();
  life.length = 0;
  navigation.setRoutes(routes);
  await state.reset();
  stores.states.app.initialized = true;
});
afterEach(() => jest.useRealTimers());

// Path parameters stay strings ("5") while query values are converted: `007` becomes 7, `true` a
// boolean, and repeated `ids[]` an array with each item converted by itself. A stray `%` is kept
// as it is, and `%26` is decoded only after the query is split at `&`. One segment too many gives
// null.
test.each([
  ['/overlays/meet/by-ref/AB12', { ref: 'AB12' }, {}],
  ['/overlays/meet/5', { meetId: '5' }, {}],
  [
    '/overlays/meet/5/chat?at=Ab12&n=007&ids[]=1&ids[]=b&open=true',
    { meetId: '5', tab: 'chat' },
    { at: 'Ab12', n: 7, ids: [1, 'b'], open: true },
  ],
  ['/overlays/meet/5?at=100%&b=%26', { meetId: '5' }, { at: '100%', b: '&' }],
  ['/overlays/meet/5/chat/more', null, null],
])('%s resolves to its page and route data', (uri, match, query) => {
  const router = new Router();
  router.init(routes);
  const found = router.handle(uri);
  expect(found && { match: found.match, query: found.query }).toEqual(match && { match, query });
});

// The lone entry in `life` shows that opening 57 logged nothing: `onActive` ran for page 5 only.
test('an overlay closes itself by id, and the one beneath becomes active', async () => {
  await navigation.post('/overlays/meet/5');
  await navigation.post('/overlays/meet/57');
  const [first, second] = state.overlays;
  await settle();
  void navigation.pop(second!.componentId);
  await settle();
  expect(open()).toEqual(['/overlays/meet/5']);
  expect(life).toEqual(['active /overlays/meet/5']);
  expect(first!.componentState).toBe(ComponentState.Ready);
});

// Page 58 takes the place of 57 or of everything, and Back follows before the clock moves. With 5
// and 57 open, REPLACE must leave 5, and REPLACE_ALL nothing.
test.each([
  ['REPLACE', ['/overlays/meet/5']],
  ['REPLACE_ALL', []],
] as const)('a quick Back does not return to what a page has replaced: %s', async (type, beneath) => {
  await navigation.post('/screens/home');
  for (const id of [5, 57]) await navigation.post(`/overlays/meet/${id}`);
  await settle();
  await navigation.post('/overlays/meet/58', null, undefined, NavigationPushTypes[type]);
  void navigation.pop();
  await settle();
  expect(open()).toEqual(beneath);
});

// Both taps start before either has finished. If the second replaced whatever was next in line,
// page 5 would be lost as well.
test('two quick taps replace only the page that was tapped', async () => {
  for (const id of [5, 57]) await navigation.post(`/overlays/meet/${id}`);
  await settle();
  const tap = () => navigation.post('/overlays/meet/58', null, undefined, NavigationPushTypes.REPLACE);
  await Promise.all([tap(), tap()]);
  await settle();
  expect(open()).toEqual(['/overlays/meet/5', '/overlays/meet/58']);
});

// A closing page stays in `overlays` until the clock moves, but `top` skips it at once. Otherwise
// the second Back would hit 58 again and leave 57 open.
test('while a page closes, the one beneath is the top one, and Back closes that', async () => {
  for (const id of [5, 57, 58]) await navigation.post(`/overlays/meet/${id}`);
  await settle();
  const [first, second, third] = state.overlays;
  void navigation.pop();
  expect(state.overlays).toContain(third);
  expect(state.top).toBe(second);
  void navigation.pop();
  expect(state.top).toBe(first);
  await settle();
  expect(open()).toEqual(['/overlays/meet/5']);
});

// `postFrom` ties the new page to the one that asked for it. Page 5 takes the place of the form
// beneath 2; later `left` is already closing, so 57 must not open.
test('a page that follows from a request opens beneath what was opened meanwhile, unless its own was left', async () => {
  const { REPLACE } = NavigationPushTypes;
  await navigation.post('/overlays/meet/1/form');
  const form = state.top;
  await navigation.post('/overlays/meet/2');
  await settle();
  await navigation.postFrom(form, '/overlays/meet/5', null, REPLACE);
  await settle();
  await settle();
  expect(open()).toEqual(['/overlays/meet/5', '/overlays/meet/2']);

  await navigation.postFrom(state.top, '/overlays/meet/2/done', null, REPLACE);
  void navigation.pop();
  await settle();
  expect(open()).toEqual(['/overlays/meet/5']);

  await navigation.post('/overlays/meet/2');
  const left = state.top;
  void navigation.pop();
  await navigation.postFrom(left, '/overlays/meet/57');
  await settle();
  expect(open()).toEqual(['/overlays/meet/5']);
});

// "/overlays/meet/5" is also the beginning of "/overlays/meet/57", so a plain prefix test would
// close both. It must still match "/overlays/meet/5/chat".
test('closing meet 5 leaves meet 57 open', async () => {
  await navigation.post('/overlays/meet/57');
  await navigation.post('/overlays/meet/5/chat');
  void navigation.popByUrlFragment('/overlays/meet/5');
  await settle();
  expect(open()).toEqual(['/overlays/meet/57']);
});

// The two home URIs differ in their query and still give one screen.
test('a page that rejects its route never opens, and one posted twice at once opens once', async () => {
  await navigation.post('/overlays/refused');
  expect(open()).toEqual([]);
  await Promise.all([navigation.post('/screens/home?a=1'), navigation.post('/screens/home?a=2')]);
  expect(state.screens).toHaveLength(1);
  expect(state.tabbar.home.active).toBe(true);
  await Promise.all([navigation.post('/overlays/meet/5'), navigation.post('/overlays/meet/5')]);
  expect(open()).toEqual(['/overlays/meet/5']);
});

// This is the one test route without options, so it runs with the defaults of `Route`.
test('a blocking page cannot be bypassed by navigating home', async () => {
  await navigation.post('/overlays/replace-all');
  await settle();
  void navigation.pop();
  await settle();
  expect(open()).toEqual(['/overlays/replace-all']);
});
