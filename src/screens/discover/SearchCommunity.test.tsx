/*
 * Renders the panes with a real model and a signed-in user, and changes pane through the model
 * rather than by pressing tabs. The tests cover what must not outlive a change: a pane's inner
 * choice, and the cards of the previous sport.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { signIn } from '../../../test/pages';
import stores from '~/stores';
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
  // The first choice of players set its count to 0, and the return from clubs makes it 1. That
  // changes the pane's key, so a new pane mounts with its default chip selected.
  await choose('clubs');
  await choose('players');
  await screen.findByRole('button', { name: 'Favorites', selected: true });
});

const { coaches, groups } = stores.services;

test.each([
  ['clubs', /Sao Mai/, () => jest.spyOn(groups, 'loadCommunityGroups')],
  ['coaches', /Hạnh Phạm/, () => jest.spyOn(coaches, 'loadFilteredCoaches')],
] as const)('%s of another sport disappear as soon as the filter changes', async (pane, found, spy) => {
  await signIn('linh');
  const model = new DiscoverModel();
  await act(async () => model.onChangeFilter(pane));
  await render(<SearchCommunity model={model} onChangeFilter={model.onChangeFilter} />);
  await screen.findAllByText(found);
  // This request never settles, so only the filter change itself can remove the old cards.
  spy().mockReturnValue(new Promise(() => {}) as never);
  await act(async () => (stores.states.filters.filterSportIds = [2]));
  expect(screen.queryAllByText(found)).toHaveLength(0);
});
