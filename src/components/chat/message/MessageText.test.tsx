import { fireEvent, render, screen } from '@testing-library/react-native';
import { LongPressContext } from '~/components/ui/buttons/LongPressContext';
import { MessageText } from './MessageText';

test('a screen reader hears who wrote a message, and opens its menu', async () => {
  const openMenu = jest.fn();
  await render(
    <LongPressContext value={openMenu}>
      <MessageText speaker="Ana" text="Ask @[Bo](5)" isOwn={false} time="9:41" />
    </LongPressContext>,
  );
  const text = screen.getByLabelText('Ana: Ask @Bo 9:41');
  const { name } = text.props.accessibilityActions[0];
  await fireEvent(text, 'accessibilityAction', { nativeEvent: { actionName: name } });
  expect(openMenu).toHaveBeenCalledTimes(1);
});
