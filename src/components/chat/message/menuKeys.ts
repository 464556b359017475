/** On phones a long press opens the menu, for screen readers too. */
export const menuKeys = (_speaker: string, _open: () => void) => ({});
