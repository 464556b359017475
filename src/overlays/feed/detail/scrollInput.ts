/** Phones report a drag themselves. */
export const scrollInput = (_onInput: () => void) => ({});
