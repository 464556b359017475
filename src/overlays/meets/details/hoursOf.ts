/** In half hours, and never less than one. */
export const hoursOf = (seconds: number) => Math.max(0.5, Math.round(seconds / 1800) / 2);
