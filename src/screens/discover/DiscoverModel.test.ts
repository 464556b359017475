/*
 * Checks the model's search, tab and route rules without rendering anything. Fake timers replace
 * the typing debounce: `searching` enters a text and runs the timers, so the model it returns has
 * already applied its query.
 */
import { DiscoverModel } from './DiscoverModel';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function searching(text: string, model = new DiscoverModel()) {
  model.onSearch(text);
  jest.runAllTimers();
  return model;
}

// ' an ' trims to two characters, one short of a search.
test('a search needs three non-space characters, and clearing cancels a pending one', () => {
  const model = searching(' an ');
  expect(model.isSearching).toBe(false);
  model.onSearch('anna');
  model.onClear();
  jest.runAllTimers();
  expect(model.query).toBe('');
  expect(searching('ann', model).isSearching).toBe(true);
});

test('during a search a tab narrows the results, and leaves the pane as it was', () => {
  const model = searching('anna');
  model.onChangeFilter('clubs');
  expect([model.highlightedFilter, model.activeFilter]).toEqual(['clubs', 'meets']);
  model.onChangeFilter('clubs');
  expect(model.highlightedFilter).toBeNull();
});

// 'courts' is no pane's key, so it changes as little as a missing pane does.
test('only a route with a known pane ends the search', () => {
  const model = searching('anna');
  model.showPane(undefined);
  model.showPane('courts');
  expect([model.query, model.searchFilter]).toEqual(['anna', null]);
  model.showPane('coaches');
  expect([model.text, model.query, model.activeFilter]).toEqual(['', '', 'coaches']);
});
