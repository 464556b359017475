import { createContext } from 'react';
import { Colors } from '~/common/colors';

/** Of what others say: it has to stand out from the page. */
export const BubbleColor = createContext<string>(Colors.WHITE);
