import type { ComponentProps } from 'react';
import { ScrollView } from 'react-native';

/**
 * A row that scrolls sideways. On Android the pager around it would otherwise take every swipe, so that its later items
 * could not be reached.
 */
export const SideScroll = (props: ComponentProps<typeof ScrollView>) => (
  <ScrollView horizontal nestedScrollEnabled showsHorizontalScrollIndicator={false} {...props} />
);
