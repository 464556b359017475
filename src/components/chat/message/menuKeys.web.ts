import type { KeyboardEvent, MouseEvent } from 'react';

/** On touch screens a long press would select the text instead of opening the menu, which can copy it. */
const sheet = document.createElement('style');
sheet.textContent = `@media (pointer: coarse) {
  [data-message] { -webkit-user-select: none; user-select: none; -webkit-touch-callout: none; }
}`;
document.head.append(sheet);

/**
 * Opens the menu by right click and by keyboard. The label names the author, since a screen reader cannot tell
 * which side the message is on.
 */
export const menuKeys = (speaker: string, open: () => void) => ({
  dataSet: { message: '' },
  tabIndex: 0,
  role: 'article' as const,
  'aria-label': speaker,
  onContextMenu(event: MouseEvent) {
    event.preventDefault();
    open();
  },
  onKeyDown(event: KeyboardEvent) {
    if (event.key === 'Enter' && event.target === event.currentTarget) open();
  },
});

/** In browsers the whole message is named, and reached by keyboard. */
export const spokenText = (..._said: unknown[]) => ({});
