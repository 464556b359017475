/** "Teams · 3", or the title alone while nothing is selected. */
export const withCount = (title: string, count: number): string => (count ? `${title} · ${count}` : title);
