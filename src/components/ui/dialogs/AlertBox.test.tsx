import { render, screen, userEvent } from '@testing-library/react-native';
import { AlertBox } from './AlertBox';

/** React Native reads its modal only when one is first drawn, which takes a while on a cold machine. */
jest.setTimeout(20_000);

const alert = (keys: string[], text: string) => {
  const action = jest.fn();
  const buttons = keys.map((key) => ({
    key,
    text: key,
    action: (...given: unknown[]) => action(key, ...given),
  }));
  return {
    action,
    view: <AlertBox visible showInput title="Code" valueInput={text} buttons={buttons} onClose={() => {}} />,
  };
};

test('only the right one of two buttons is told what was typed', async () => {
  const { action, view } = alert(['Cancel', 'Join'], 'AB1');
  await render(view);
  await userEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  await userEvent.press(screen.getByRole('button', { name: 'Join' }));
  expect(action.mock.calls).toEqual([['Cancel'], ['Join', 'AB1']]);
});

test('without a text, a button is told nothing', async () => {
  const { action, view } = alert(['Cancel', 'Join'], '');
  await render(view);
  // The one before is still leaving.
  await userEvent.press(await screen.findByRole('button', { name: 'Join' }));
  expect(action.mock.calls).toEqual([['Join']]);
});
