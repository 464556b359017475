export const toggled = <Item>(items: readonly Item[], item: Item): Item[] =>
  items.includes(item) ? items.filter((each) => each !== item) : [...items, item];

/** "Teams · 3", or the title alone while nothing is selected. */
export const withCount = (title: string, count: number): string => (count ? `${title} · ${count}` : title);
