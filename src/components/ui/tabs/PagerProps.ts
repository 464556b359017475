import type { ReactNode } from 'react';

export interface PagerProps<Key extends string> {
  keys: readonly Key[];
  active: Key;
  onSelect: (key: Key) => void;
  renderPane: (key: Key) => ReactNode;
}
