import { drawPools } from './poolDraw';

test.each([
  [7, 3, [3, 2, 2]],
  [2, 4, [1, 1, 0, 0]],
  [0, 2, [0, 0]],
])('%i teams in %i pools are distributed as %j, each once', (count, numGroups, sizes) => {
  const teams = Array.from({ length: count }, (_, team) => team);
  const pools = drawPools(teams, numGroups);
  expect(pools.map((pool) => pool.teams.length)).toEqual(sizes);
  expect(pools.flatMap((pool) => pool.teams).sort()).toEqual(teams);
});

test('every order is equally likely', () => {
  // Three teams take one random choice of three and one of two: the six outcomes must give six orders.
  const random = jest.spyOn(Math, 'random');
  const orders = [0.1, 0.5, 0.9].flatMap((first) =>
    [0.25, 0.75].map((second) => {
      random.mockReturnValueOnce(first).mockReturnValueOnce(second);
      return drawPools(['a', 'b', 'c'], 1)[0]!.teams.join('');
    }),
  );
  random.mockRestore();
  expect(new Set(orders).size).toBe(6);
});
