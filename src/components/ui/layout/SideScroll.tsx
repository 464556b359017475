import type { ComponentProps } from 'react';
import { ScrollView } from 'react-native';

/** A row that scrolls sideways. */
export const SideScroll = (props: ComponentProps<typeof ScrollView>) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    keyboardShouldPersistTaps="handled"
    {...props}
  />
);
