import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

/** The copy of a section heading that stays at the top. Screen readers read only the heading in the list. */
export const StickyCopy = ({ children }: PropsWithChildren) => <View aria-hidden>{children}</View>;
