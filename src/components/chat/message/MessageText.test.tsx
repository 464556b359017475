/*
 * Checks the iOS branch of MessageText through its accessibility props: the label, the list of
 * actions and the tap. The menu handler and the navigation are mocks, so each step can be told
 * apart by which of them was called.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import i18n from '~/common/i18n';
import { LongPressContext } from '~/components/ui/buttons/LongPressContext';
import stores from '~/stores';
import { MessageText } from './MessageText';

test('a screen reader on an iPhone hears who wrote a message, opens its menu and follows its links', async () => {
  i18n.init('en');
  const openMenu = jest.fn();
  const openPage = jest.spyOn(stores.services.navigation, 'post').mockResolvedValue();
  await render(
    <LongPressContext value={openMenu}>
      <MessageText speaker="Ana" text="Ask @[Bo](5)" isOwn={false} time="9:41" />
    </LongPressContext>,
  );
  const message = screen.getByLabelText('Ana: Ask @Bo 9:41');
  // iOS takes actions from a view only.
  expect(message.type).toBe('View');
  // The menu comes first and the links of the text follow.
  const [options, mention] = message.props.accessibilityActions;
  expect([options.label, mention.label]).toEqual(['Options', '@Bo']);
  const choose = ({ name }: { name: string }) =>
    fireEvent(message, 'accessibilityAction', { nativeEvent: { actionName: name } });
  await choose(options);
  // Choosing "Options" opens the menu and must not navigate.
  expect([openMenu.mock.calls.length, openPage.mock.calls.length]).toEqual([1, 0]);
  await choose(mention);
  expect(openPage).toHaveBeenCalledWith('/overlays/players/5');
  await fireEvent(message, 'accessibilityTap');
  // The count includes the earlier "Options" choice, so the tap adds the second call.
  expect(openMenu).toHaveBeenCalledTimes(2);
});
