import type { Ref } from 'react';

/** Screen readers on phones follow the position on screen, so recycled rows need no help there. */
export const useReadingOrder = <View>(_index: number, ref?: Ref<View>) => ref;
