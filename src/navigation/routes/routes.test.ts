/*
 * Checks the route table as a whole: that each route can be reached, that each page can be loaded
 * and constructed, and that the guide quotes the sample page exactly.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Router } from '~/stores/navigation/Router';
import { AppRoutes } from '.';

// Gesture libraries need a device or a browser.
jest.mock('~/components/ui/sheets');
jest.mock('react-native-gesture-handler', () => ({}));
jest.mock('react-native-gesture-handler/ReanimatedSwipeable', () => ({}));
jest.mock('react-native-reanimated', () => ({}));
jest.mock('react-native-worklets', () => ({}));

const router = new Router();
router.init(AppRoutes);
/** A URI that matches the pattern, with every optional part. */
const sample = (pattern: string) => pattern.replaceAll(/[()]/g, '').replaceAll(/:\w+/g, 'x1');

test('every route is reachable: no earlier route shadows it', () => {
  // The order of `AppRoutes` counts, as an earlier match wins. The pattern `/a/:id(/:pane)` is
  // tried as `/a/x1/x1`, and the router must return this very route object. A URI that matches
  // nothing gives undefined, so its route counts as hidden too.
  const hidden = AppRoutes.filter((route) => router.handle(sample(route.pattern))?.route !== route);
  // Comparing patterns rather than counting them makes a failure name the hidden routes.
  expect(hidden.map(({ pattern }) => pattern)).toEqual([]);
});

test("every page's module loads and has its own component name", async () => {
  for (const route of AppRoutes) {
    const Component = await route.importComponent();
    // The page is constructed without React and with empty route data, so its constructor and
    // field initializers must not throw when parameters are absent.
    expect(
      new Component({}, { key: '', uri: '', data: {}, isRoot: false, isModal: false }).componentName,
    ).toBeTruthy();
  }
});

test('the page in the guide is the one that compiles', () => {
  const read = (path: string) => readFileSync(join(__dirname, path), 'utf8');
  // The whole sample is compared as text, so an edit to it, even in whitespace, has to be repeated
  // in the guide.
  expect(read('../../../docs/adding-a-page.md')).toContain(read('samplePage.typetest.tsx'));
});
