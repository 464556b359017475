/*
 * Presses the buttons of an alert and compares the complete argument lists their actions were
 * called with.
 */
import { render, screen, userEvent } from '@testing-library/react-native';
import { AlertBox } from './AlertBox';

/**
 * Each key doubles as the button's text, so the tests can find a button by that name.
 */
const alert = (keys: string[], text: string) => {
  const action = jest.fn();
  const buttons = keys.map((key) => ({
    key,
    text: key,
    // Keeps the arguments exactly as given: a call with none is recorded as ['Cancel'], while an
    // explicit `undefined` would make the list longer and fail the comparison.
    action: (...given: unknown[]) => action(key, ...given),
  }));
  return {
    action,
    view: <AlertBox visible showInput title="Code" valueInput={text} buttons={buttons} onClose={() => {}} />,
  };
};

test('only the right-hand of two buttons receives the typed text', async () => {
  const { action, view } = alert(['Cancel', 'Join'], 'AB1');
  await render(view);
  await userEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  await userEvent.press(screen.getByRole('button', { name: 'Join' }));
  expect(action.mock.calls).toEqual([['Cancel'], ['Join', 'AB1']]);
});

test('without typed text, a button receives no argument', async () => {
  const { action, view } = alert(['Cancel', 'Join'], '');
  await render(view);
  // The previous alert is still closing.
  await userEvent.press(await screen.findByRole('button', { name: 'Join' }));
  expect(action.mock.calls).toEqual([['Join']]);
});
