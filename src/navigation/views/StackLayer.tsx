import type { PropsWithChildren } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { OnTopProvider } from '~/components/base/OnTopContext';

export interface StackLayerProps extends PropsWithChildren {
  isOnTop: boolean;
  /** The accessible name, in browsers, of a page without a title. */
  name?: string;
  /** One page, as opposed to a group of them. Browsers make it the main landmark. */
  isPage?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A layer that other pages may cover. While covered, it is unreachable by touch and by screen readers. */
export const StackLayer = ({ isOnTop, style, children }: StackLayerProps) => (
  <View
    style={style}
    pointerEvents={isOnTop ? 'auto' : 'none'}
    aria-hidden={!isOnTop}
    importantForAccessibility={isOnTop ? 'auto' : 'no-hide-descendants'}
  >
    <OnTopProvider isOnTop={isOnTop}>{children}</OnTopProvider>
  </View>
);
