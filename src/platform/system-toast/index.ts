import { ToastAndroid } from 'react-native';

/** A native Android toast. iOS has none, and no back key that would need one. */
export function systemToast(text: string): void {
  ToastAndroid.show(text, ToastAndroid.SHORT);
}
