import { ALPHABET } from '~/common/utilities';

export const poolLetters = (numGroups: number | null): string[] => ALPHABET.slice(0, numGroups ?? 0);

export interface Pool<Team> {
  group: string;
  teams: Team[];
}

/** Fisher-Yates: every order is equally likely. */
function shuffled<Item>(items: readonly Item[]): Item[] {
  const order = [...items];
  for (let last = order.length - 1; last > 0; last--) {
    const picked = Math.floor(Math.random() * (last + 1));
    [order[last], order[picked]] = [order[picked]!, order[last]!];
  }
  return order;
}

/** Distributes the shuffled teams round-robin, so the first pools get the extra ones. */
export function drawPools<Team>(teams: readonly Team[], numGroups: number | null): Pool<Team>[] {
  const letters = poolLetters(numGroups);
  const order = shuffled(teams);
  return letters.map((group, pool) => ({
    group,
    teams: order.filter((_, place) => place % letters.length === pool),
  }));
}
