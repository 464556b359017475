import type { KeyboardEvent, MouseEvent } from 'react';
import type { MenuEvent } from './menuKeys';

export type { MenuEvent } from './menuKeys';

type OnView<Event> = Event & MenuEvent;

/**
 * Beside the long press of a finger: the mouse's second button, and the keyboard. Who comes by key has not seen at which
 * side the message stands, and hears who said it.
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
