import { throttleById } from './throttleById';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the first id is loaded immediately, and the others once each, although one never ends', async () => {
  const loaded: string[] = [];
  const load = throttleById((id: string) => {
    loaded.push(id);
    return id === 'a' ? new Promise<string>(() => {}) : Promise.resolve(`${id}!`);
  });
  const pass = (time: number) => jest.advanceTimersByTimeAsync(time);
  void load('a');
  await pass(0);
  expect(loaded).toEqual(['a']);
  const others = ['a', 'b', 'c', 'b', 'a', 'c'].map(load);
  await pass(299);
  expect(loaded).toEqual(['a']);
  await pass(1);
  expect(loaded).toEqual(['a', 'a', 'b', 'c']);
  expect(await Promise.all([others[1], others[3], others[5]])).toEqual(['b!', 'b!', 'c!']);
  await pass(300);
  void load('b');
  await pass(0);
  expect(loaded).toEqual(['a', 'a', 'b', 'c', 'b']);
});
