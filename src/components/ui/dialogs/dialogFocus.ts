/** Phones move the screen reader's focus into a dialog and back by themselves. See the browser's version. */
export const DialogFocus = () => null;

export const initialFocus = {};

export const notFocusable = { accessible: false, tabIndex: -1 } as const;
