import { Router } from '~/stores/navigation/Router';
import { AppRoutes } from '.';

// What moves under the finger needs a phone or a browser.
jest.mock('~/components/ui/sheets');
jest.mock('react-native-gesture-handler', () => ({}));
jest.mock('react-native-gesture-handler/ReanimatedSwipeable', () => ({}));
jest.mock('react-native-reanimated', () => ({}));
jest.mock('react-native-worklets', () => ({}));

const router = new Router();
router.init(AppRoutes);
/** An address that fits the pattern, with every optional part. */
const sample = (pattern: string) => pattern.replaceAll(/[()]/g, '').replaceAll(/:\w+/g, 'x1');

test('every page can be reached: no row above takes its address', () => {
  const hidden = AppRoutes.filter((route) => router.handle(sample(route.pattern))?.route !== route);
  expect(hidden.map(({ pattern }) => pattern)).toEqual([]);
});

test('the code of every page loads and draws by a name of its own', async () => {
  for (const route of AppRoutes) {
    const Component = await route.importComponent();
    expect(
      new Component({}, { key: '', uri: '', data: {}, isRoot: false, isModal: false }).componentName,
    ).toBeTruthy();
  }
});
