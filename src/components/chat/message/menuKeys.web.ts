import type { KeyboardEvent, MouseEvent } from 'react';
import type { MenuEvent } from './menuKeys';

export type { MenuEvent } from './menuKeys';

type OnView<Event> = Event & MenuEvent;

/** Beside the long press of a finger: the mouse's second button, and the keyboard. */
export const menuKeys = (open: (event: MenuEvent) => void) => ({
  tabIndex: 0,
  onContextMenu(event: OnView<MouseEvent>) {
    event.preventDefault();
    open(event);
  },
  onKeyDown(event: OnView<KeyboardEvent>) {
    if (event.key === 'Enter' && (event.target as unknown) === event.currentTarget) open(event);
  },
});
