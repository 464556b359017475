import '@shopify/flash-list/jestSetup';
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { FlashList } from './FlashList';

test('a removed row can still report its size without throwing', async () => {
  const list = (data: string[]) => (
    <FlashList data={data} keyExtractor={(name) => name} renderItem={({ item }) => <Text>{item}</Text>} />
  );
  await render(list(['An', 'Bao', 'Chi']));
  const { onLayout } = screen.getByText('Chi').parent!.props;
  await screen.rerender(list(['An']));
  onLayout({ nativeEvent: { layout: { x: 0, y: 0, width: 100, height: 10 } } });
});
