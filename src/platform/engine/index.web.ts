import './polyfills';
// @ts-expect-error Only react-native-web still exports it.
import { InteractionManager } from 'react-native';

/**
 * Lists render further rows in the pauses of the main thread. By default these are idle moments, which a browser may
 * never have while the user scrolls: the list then ended in a blank. With a deadline, they are timers.
 */
InteractionManager.setDeadline(16);
