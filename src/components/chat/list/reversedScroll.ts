/** Phones turn the gestures together with the list. */
export const followReversed =
  (_list: unknown): (() => void) =>
  () => {};
