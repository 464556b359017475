import type { RefObject } from 'react';
import type { FlatList } from 'react-native';

/** Phones do it by themselves, for `maintainVisibleContentPosition`. */
export function useScrollAnchor(_list: RefObject<FlatList<any> | null>, _isShown: boolean): void {}
