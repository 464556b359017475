import { createContext } from 'react';
import { Colors } from '~/common/colors';

/** The bubble colour of other people's messages, which must contrast with the page. */
export const BubbleColor = createContext<string>(Colors.WHITE);
