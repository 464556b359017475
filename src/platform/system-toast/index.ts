import { ToastAndroid } from 'react-native';

/** A short line that the system itself draws. iOS has none, and no back key that would need it. */
export function systemToast(text: string): void {
  ToastAndroid.show(text, ToastAndroid.SHORT);
}
