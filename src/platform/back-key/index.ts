/*
 * Connects Android's back key to `onPress`. The other handlers are not used here.
 */
import { BackHandler } from 'react-native';
import type { BackKey } from './BackKey';

export const backKey: BackKey = {
  listen({ onPress }) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', onPress);
    return () => subscription.remove();
  },
  showAddress() {},
};
