/** Native platforms manage screen reader focus for dialogs themselves. See the web version. */
export const DialogFocus = () => null;

export const focusBeneathDialogs = (_control: unknown) => {};

export const initialFocus = {};

export const notFocusable = { accessible: false, tabIndex: -1 } as const;
