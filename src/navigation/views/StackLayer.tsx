import type { PropsWithChildren } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { OnTopProvider } from '~/components/base/OnTopContext';

export interface StackLayerProps extends PropsWithChildren {
  isOnTop: boolean;
  /** What browsers' screen readers call a page that bears no title of its own. */
  name?: string;
  /** One page, as opposed to a group of them. Browsers make it the main landmark. */
  isPage?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** What other pages may cover. Beneath them, neither fingers nor screen readers reach it. */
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
