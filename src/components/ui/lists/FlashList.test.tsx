/*
 * Renders the list wrapper with real rows and checks what it adds to the library: tolerance for
 * late layout events, a boundary around each row, and a sticky heading that is exposed once. The
 * first two tests render a list and then change its data, since the behaviour in question shows
 * only after the update.
 */
import '@shopify/flash-list/jestSetup';
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Crashes } from '~/common/crashes';
import i18n from '~/common/i18n';
import { FlashList } from './FlashList';

test('a removed row can still report its size without throwing', async () => {
  const list = (data: string[]) => (
    <FlashList data={data} keyExtractor={(name) => name} renderItem={({ item }) => <Text>{item}</Text>} />
  );
  await render(list(['An', 'Bao', 'Chi']));
  // Taken while the row is still mounted; after the next render it can no longer be found by its
  // text.
  const { onLayout } = screen.getByText('Chi').parent!.props;
  await screen.rerender(list(['An']));
  // There is nothing to expect: the test fails if this call throws.
  onLayout({ nativeEvent: { layout: { x: 0, y: 0, width: 100, height: 10 } } });
});

test('a row that throws is reported and replaced, and the others stay', async () => {
  const error = new URIError('URI malformed');
  const Name = ({ name }: { name: string }) => {
    if (name === 'hostile') throw error;
    return <Text>{name}</Text>;
  };
  const record = jest.spyOn(Crashes, 'record').mockReturnValue();
  // React also logs errors that a boundary catches, which would clutter the test output.
  jest.spyOn(console, 'error').mockReturnValue();
  const list = (data: string[]) => (
    <FlashList
      data={data}
      keyExtractor={(_, index) => `${index}`}
      renderItem={({ item }) => <Name name={item} />}
    />
  );
  await render(list(['An', 'hostile', 'Chi']));
  expect(record).toHaveBeenCalledWith(error);
  for (const text of ['An', 'Chi', i18n.s('kit:broken_row')]) screen.getByText(text);
  // The keys are indexes, so the second row keeps the key "1" while its item changes from
  // "hostile" to "Bao". The boundary must therefore recover when it gets new children, without
  // relying on a new key.
  await screen.rerender(list(['An', 'Bao', 'Chi']));
  screen.getByText('Bao');
});

test('screen readers find a sticky heading once, at the top of the list', async () => {
  await render(
    <FlashList
      data={['May', 'Anna']}
      stickyHeaderIndices={[0]}
      renderItem={({ item }) => <Text role="heading">{item}</Text>}
    />,
  );
  // The same heading is rendered twice, first as the list's cell and then as the sticky copy.
  // `hideRelatedCell` hides the cell, which leaves the copy as the visible one.
  const [inList, atTop] = screen.getAllByRole('heading', { name: 'May' });
  expect(inList).not.toBeVisible();
  expect(atTop).toBeVisible();
});
