/*
 * Drives a `PagedList` through a fake loader that records each request and leaves the test to
 * settle it, so responses can come late, out of order or as failures. Most tests follow one
 * pattern: start a call without awaiting it, settle an entry of `asked` by its index, then compare
 * state, visible ids and footer. The index is the order in which requests were sent. The last two
 * tests use loaders that answer by themselves, because there the slicing of rows matters and not
 * the timing.
 */
import { MOST_ROWS } from 'contract';
import { autorun } from 'mobx';
import { type Page, PagedList } from './PagedList';

interface Row {
  id: number;
}

/** A server whose responses the test sends manually, in any order. */
function setUp() {
  const asked: (Page & { answer(ids: number[] | null): Promise<void>; fail(): Promise<void> })[] = [];
  const list = new PagedList<Row>({
    keyOf: ({ id }) => id,
    pageSize: 3,
    load: (page) =>
      new Promise((resolve, reject) => {
        // A response passes through several awaits in the list before its state changes. Five
        // microtask turns outlast them, and since no timer is involved, this also works under fake
        // timers.
        const settled = async () => {
          for (let i = 0; i < 5; i += 1) await Promise.resolve();
        };
        asked.push({
          ...page,
          // Null passes through unmapped, because the list takes it for a failure without an
          // exception.
          answer: (ids) => (resolve(ids && ids.map((id) => ({ id }))), settled()),
          fail: () => (reject(new Error('no network')), settled()),
        });
      }),
  });
  const look = () => [list.state, list.items.map(({ id }) => id).join(), list.more];
  return { list, asked, look };
}

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());

test('loads page by page, each item once, to the end', async () => {
  const { list, asked, look } = setUp();
  void list.load();
  expect(look()).toEqual(['loading', '', 'none']);
  await asked[0]!.answer([1, 2, 3]);
  void list.loadMore();
  // The first call has already set `more` to "loading" synchronously, so this one sends nothing.
  void list.loadMore();
  expect(asked).toHaveLength(2);
  // Somebody added a row meanwhile, so the last one moved to the second page.
  await asked[1]!.answer([3, 4, 5]);
  expect(look()).toEqual(['ready', '1,2,3,4,5', 'waiting']);
  void list.loadMore();
  // The offset counts received rows, not visible ones: 3 + 3 = 6, although the repeated 3 leaves
  // five items.
  expect(asked[2]!.offset).toBe(6);
  await asked[2]!.answer([]);
  void list.loadMore();
  expect(look()).toEqual(['ready', '1,2,3,4,5', 'none']);
  expect(asked).toHaveLength(3);
});

test('a page of only duplicates ends the list', async () => {
  const { list, asked, look } = setUp();
  void list.load();
  await asked[0]!.answer([1, 2, 3]);
  void list.loadMore();
  // Three rows for a limit of 3 would normally promise another page. As none of them is new, the
  // list counts as complete; otherwise a server that repeats itself would be asked forever.
  await asked[1]!.answer([1, 2, 3]);
  expect(look()).toEqual(['ready', '1,2,3', 'none']);
});

test('only the newest request counts, in whatever order the responses arrive', async () => {
  const { list, asked, look } = setUp();
  void list.load();
  await asked[0]!.answer([1, 2, 3]);
  void list.loadMore();
  void list.load();
  void list.load();
  // Index 3 is the second `load`, the newest request. The older page and the older failure arrive
  // afterwards and must change neither the items nor the state.
  await asked[3]!.answer([7]);
  await asked[1]!.answer([4, 5, 6]);
  await asked[2]!.fail();
  expect(look()).toEqual(['ready', '7', 'none']);
  expect(list.isRefreshing).toBe(false);
});

test('a failed page can be retried from the same offset', async () => {
  const { list, asked, look } = setUp();
  void list.load();
  await asked[0]!.fail();
  expect(look()).toEqual(['failed', '', 'none']);
  void list.retry();
  expect(list.state).toBe('loading');
  await asked[1]!.answer([1, 2, 3]);
  void list.loadMore();
  // The failure leaves the offset at 3, so the retry repeats the same page. `retry` also skips the
  // pause that `loadMore` observes, which is why the clock needs no mock here.
  await asked[2]!.answer(null);
  expect(look()).toEqual(['ready', '1,2,3', 'failed']);
  void list.retry();
  await asked[3]!.answer([4]);
  expect(asked.map(({ offset }) => offset)).toEqual([0, 0, 3, 3]);
  expect(look()).toEqual(['ready', '1,2,3,4', 'none']);
});

test('a view that asks for more at every render repeats a failed page only after a pause', async () => {
  // The clock must start at least 5000 ms above the initial `lastFailure` of 0, and stand still so
  // that no pause elapses by itself.
  const now = jest.spyOn(performance, 'now').mockReturnValue(10_000);
  const { list, asked, look } = setUp();
  void list.load();
  await asked[0]!.answer([1, 2, 3]);
  // The autorun runs again at each change of `more`, like a footer that renders. When it sees
  // "failed", the time of the failure is already recorded, because both are set in one action; so
  // it sends no request.
  const stop = autorun(() => list.more && void list.loadMore());
  await asked[1]!.answer(null);
  expect([asked.length, ...look()]).toEqual([2, 'ready', '1,2,3', 'failed']);
  // 15,000 - 10,000 is exactly the pause of 5000, which is enough. The clock alone triggers
  // nothing, since it is not observable.
  now.mockReturnValue(15_000);
  // The user scrolls back to the end.
  void list.loadMore();
  await asked[2]!.fail();
  expect([asked.length, ...look()]).toEqual([3, 'ready', '1,2,3', 'failed']);
  stop();
  now.mockRestore();
});

test('a return refetches whole pages once, and knows that a complete list is complete', async () => {
  const { list, asked, look } = setUp();
  void list.load();
  await asked[0]!.answer([1, 2, 3]);
  void list.refreshAll();
  await asked[1]!.answer([1, 2, 3]);
  void list.loadMore();
  await asked[2]!.answer([4]);
  // Four items of a complete list count as 4 + 1 = 5, rounded up to two pages, so the limit is 6.
  // Four rows are fewer than 6, which shows that nothing follows.
  void list.refreshAll();
  await asked[3]!.answer([1, 2, 3, 4]);
  void list.loadMore();
  expect(look()).toEqual(['ready', '1,2,3,4', 'none']);
  expect(asked.map(({ offset, limit }) => [offset, limit])).toEqual([
    [0, 3],
    [0, 3],
    [3, 3],
    [0, 6],
  ]);
});

test('only a pull shows the refresh spinner', async () => {
  const { list, asked } = setUp();
  void list.load();
  await asked[0]!.answer([1]);
  // The methods are called detached from the list, which works because they are bound. Each call
  // supersedes the one before, so the response to index 3 ends the spinner.
  const spinners = [list.load, list.refreshAll, list.refresh].map((ask) => {
    void ask();
    return list.isRefreshing;
  });
  expect(spinners).toEqual([false, false, true]);
  await asked[3]!.answer([1]);
  expect(list.isRefreshing).toBe(false);
  list.remove(1);
  // With no items left, the refresh shows the loading state instead of the spinner.
  void list.refresh();
  expect([list.state, list.isRefreshing]).toEqual(['loading', false]);
});

test('a return during a refresh does not ask for more than the first one', async () => {
  const { list, asked, look } = setUp();
  void list.load();
  await asked[0]!.answer([1, 2, 3]);
  // While a refresh runs, `more` is "none" although the list is not complete. If completeness were
  // read from it, the second visit would expect 3 + 1 items and ask for 6.
  for (let visit = 0; visit < 3; visit += 1) void list.refreshAll();
  expect(asked.map(({ limit }) => limit)).toEqual([3, 3, 3, 3]);
  await asked[3]!.answer([1, 2, 3]);
  expect(look()).toEqual(['ready', '1,2,3', 'waiting']);
});

test('a failed refresh keeps the items, unless they belong to a different query', async () => {
  const { list, asked, look } = setUp();
  void list.load();
  await asked[0]!.answer([1]);
  const refreshed = list.refresh();
  await asked[1]!.fail();
  expect(await refreshed).toBe(false);
  expect(look().slice(0, 2)).toEqual(['ready', '1']);
  void list.load();
  // The refresh supersedes the load for the new query, but the visible item still belongs to the
  // old one. That mark lasts until a page is taken, so this failure clears the items.
  void list.refresh();
  await asked[3]!.fail();
  expect(look()).toEqual(['failed', '', 'none']);
});

test('the search is debounced to one request', async () => {
  jest.useFakeTimers();
  const { list, asked, look } = setUp();
  for (const text of ['t', 'te', 'ten ']) list.search(text);
  expect([list.searchText, asked.length]).toEqual(['ten ', 0]);
  jest.runAllTimers();
  // Each keystroke cancels the previous timer, and the request gets the trimmed text while
  // `searchText` keeps the space.
  expect(asked.map(({ search }) => search)).toEqual(['ten']);
  await asked[0]!.answer([]);
  expect(look()).toEqual(['empty', '', 'none']);
  jest.useRealTimers();
});

test('removing an item lowers the offset of the next page', async () => {
  const { list, asked, look } = setUp();
  void list.load();
  await asked[0]!.answer([1, 2, 3]);
  // The rows behind the deleted one move up on the server. With the offset still at 3, the next
  // page would skip a row.
  list.remove(2);
  void list.loadMore();
  expect(asked[1]!.offset).toBe(2);
  await asked[1]!.answer([4]);
  [1, 3, 4].forEach(list.remove);
  expect(look()).toEqual(['empty', '', 'none']);
});

test('a hidden item neither ends the list nor shifts the next page', async () => {
  const rows = [1, 2, 3, 4, 5].map((id) => ({ id }));
  const list = new PagedList<Row>({
    keyOf: ({ id }) => id,
    pageSize: 3,
    load: async ({ offset, limit }) => rows.slice(offset, offset + limit),
    // The first page holds three rows but shows two. Fullness and offset are both taken from the
    // three, so the next request starts at row 3 and finds 4 and 5.
    isHidden: ({ id }) => id === 2,
  });
  await list.load();
  await list.loadMore();
  expect(list.items.map(({ id }) => id)).toEqual([1, 3, 4, 5]);
});

test('a list that the server cuts goes on, also after a return to it', async () => {
  const rows = Array.from({ length: MOST_ROWS + 60 }, (_, id) => ({ id }));
  const server = (limit: number, offset: number) => rows.slice(offset, offset + Math.min(limit, MOST_ROWS));
  const list = new PagedList<Row>({
    keyOf: ({ id }) => id,
    pageSize: 50,
    load: async ({ offset, limit }) => server(limit, offset),
  });
  await list.load();
  for (let page = 1; page < 5; page++) await list.loadMore();
  // Asks for 250 rows again, in several requests if the server's cap is lower. A capped part must
  // not be mistaken for the end.
  await list.refreshAll();
  expect([list.items.length, list.more]).toEqual([250, 'waiting']);

  const short = new PagedList<Row>({
    keyOf: ({ id }) => id,
    // With the default page size of 20, the first response brings 10 rows and `hasMore`, so the
    // list asks for the other 10 at once. That second part is as long as its limit, which counts
    // as more to come even though `hasMore` is false.
    load: async ({ offset }) => ({
      isSuccess: true,
      hasMore: offset < 10,
      models: rows.slice(offset, offset + 10),
    }),
  });
  await short.load();
  expect([short.items.length, short.more]).toEqual([20, 'waiting']);
});
