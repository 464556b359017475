/** Browsers also scroll by wheel and by key, which their scroll views do not report as a drag. */
export const scrollInput = (onInput: () => void) => ({ onWheel: onInput, onKeyDown: onInput });
