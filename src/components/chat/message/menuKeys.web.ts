import type { KeyboardEvent, MouseEvent } from 'react';
import type { MenuEvent } from './menuKeys';

export type { MenuEvent } from './menuKeys';

type OnView<Event> = Event & MenuEvent;

/**
 * Opens the menu by right click and by keyboard. The label names the author, since a screen reader cannot tell
 * which side the message is on.
 */
export const menuKeys = (speaker: string, open: (event: MenuEvent) => void) => ({
  tabIndex: 0,
  role: 'article' as const,
  'aria-label': speaker,
  onContextMenu(event: OnView<MouseEvent>) {
    event.preventDefault();
    open(event);
  },
  onKeyDown(event: OnView<KeyboardEvent>) {
    if (event.key === 'Enter' && (event.target as unknown) === event.currentTarget) open(event);
  },
});
