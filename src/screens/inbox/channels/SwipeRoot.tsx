/** Receives the gestures of the `SwipeRow`s in it. */
export { GestureHandlerRootView as SwipeRoot } from 'react-native-gesture-handler';
