/** A browser's rows scroll by themselves. */
export { View as SwipeRoot } from 'react-native';
