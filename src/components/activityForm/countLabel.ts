/** "Ladder • 28", or only the text when there is nothing to count. */
export const countLabel = (text: string, count?: number | null) => (count ? `${text} • ${count}` : text);
