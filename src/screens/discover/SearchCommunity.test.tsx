import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { signIn } from '../../../test/pages';
import { DiscoverModel } from './DiscoverModel';
import { SearchCommunity } from './SearchCommunity';

test('the players pane starts again when it is chosen again', async () => {
  await signIn('linh');
  const model = new DiscoverModel();
  const choose = (pane: 'players' | 'clubs') => act(async () => model.onChangeFilter(pane));
  await choose('players');
  await render(<SearchCommunity model={model} onChangeFilter={model.onChangeFilter} />);
  const recent = () => screen.findByRole('button', { name: 'Recent', selected: true });
  await fireEvent.press(await screen.findByRole('button', { name: 'Recent' }));
  await recent();
  await choose('clubs');
  await choose('players');
  await screen.findByRole('button', { name: 'Favorites', selected: true });
});
