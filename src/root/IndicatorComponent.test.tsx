/*
 * Runs the banner through the real UI service under fake timers, and checks how long messages
 * stay, which of them replace others and where the banner is drawn.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { configure } from 'mobx';
import { AccessibilityInfo, Text } from 'react-native';
import { ActionSheet, Footer } from '~/components/ui';
import stores from '~/stores';
import { IndicatorTypes } from '~/stores/app';
import { IndicatorComponent } from './IndicatorComponent';

const { ui } = stores.services.app;
const wait = (time: number) => act(async () => jest.advanceTimersByTime(time));
const say = (text: string, type?: IndicatorTypes) =>
  act(async () => ui.indicate(text, undefined, undefined, type));

// The component sets some observables outside an action, as onRemove does with isOut, and MobX
// would warn about that.
beforeAll(() => configure({ enforceActions: 'never' }));
// The fake clock also moves performance.now(), by which the component measures how long an error
// has been visible.
beforeEach(() => jest.useFakeTimers());

test('an error stays for 5 seconds, unless the next attempt succeeds', async () => {
  await render(<IndicatorComponent />);
  await act(async () => ui.indicateError('No connection'));
  // The banner closes at 5000 ms and is gone 150 ms later: still there at 4900, absent at 5200.
  await wait(4900);
  expect(screen.getByText('No connection')).toBeTruthy();
  await wait(300);
  expect(screen.queryByText('No connection')).toBeNull();

  await act(async () => ui.indicateError('No connection'));
  await wait(1500);
  // The error is 1500 ms old, so the success waits for the remaining 2000 - 1500 = 500 ms and
  // shows within the next 600.
  await say('Saved');
  expect(screen.getByText('No connection')).toBeTruthy();
  await wait(600);
  expect(screen.queryByText('No connection')).toBeNull();
  expect(screen.getByText('Saved')).toBeTruthy();
  await wait(2200);
  expect(screen.queryByRole('alert')).toBeNull();
});

test('another error replaces the first one, and stays as long', async () => {
  const { announceForAccessibility } = AccessibilityInfo;
  await render(<IndicatorComponent />);
  await act(async () => ui.indicateError('No connection'));
  await wait(3000);
  await act(async () => ui.indicateError('This name is taken'));
  expect(screen.queryByText('No connection')).toBeNull();
  expect(announceForAccessibility).toHaveBeenLastCalledWith('This name is taken');
  // The first error's timer runs out 2000 ms into the second one, and must not close it.
  await wait(4900);
  expect(screen.getByText('This name is taken')).toBeTruthy();
  await wait(300);
  expect(screen.queryByRole('alert')).toBeNull();
});

test('the banner shows within the topmost dialog, and above a footer', async () => {
  const page = (isSheetOpen: boolean) => (
    <>
      <IndicatorComponent />
      <Footer testID="footer">
        <Text>Join</Text>
      </Footer>
      <ActionSheet visible={isSheetOpen} title="Sheet" options={[]} onClose={() => {}} />
    </>
  );
  await render(page(false));
  const height = 300;
  // Tests compute no layout, so the footer's height has to be reported by hand.
  await act(async () =>
    fireEvent(screen.getByTestId('footer'), 'layout', { nativeEvent: { layout: { height } } }),
  );
  await act(async () => ui.indicateError('Refused'));
  // The last style in the array is the computed place.
  const { bottom } = screen.getByTestId('message-banner').props.style.at(-1);
  expect(bottom).toBeGreaterThan(height);

  await screen.rerender(page(true));
  expect(within(screen.getByLabelText('Sheet')).getByText('Refused')).toBeTruthy();
  // The banner moves into the sheet rather than being drawn in both places.
  expect(screen.getAllByText('Refused')).toHaveLength(1);
  await screen.rerender(page(false));
  await wait(200);
  expect(screen.getByText('Refused')).toBeTruthy();
});
