import { createContext } from 'react';

/**
 * Set by a view that reacts to a long press, for the controls inside it. The innermost control gets the touch, so without
 * this a long press on a photo of a message would open the photo in place of the message's menu.
 */
export const LongPressContext = createContext<(() => void) | undefined>(undefined);
