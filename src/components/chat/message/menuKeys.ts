import type { View } from 'react-native';
import type { ComponentRef } from 'react';

export interface MenuEvent {
  currentTarget: Pick<ComponentRef<typeof View>, 'measureInWindow'>;
}

/** On phones a long press opens the menu, for screen readers too. */
export const menuKeys = (_speaker: string, _open: (event: MenuEvent) => void) => ({});
