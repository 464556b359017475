import { observable } from 'mobx';
import { type ComponentProps, use, useEffect, useId, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { Colors } from '~/common/colors';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { OnTopContext } from '../../base/OnTopContext';

const heights = observable.map<string, number>();

/** The total height of the visible footers. */
export const footerHeight = () => [...heights.values()].reduce((sum, height) => sum + height, 0);

/** A view at the bottom of a page, such as the page's main button, that the message banner must not cover. */
export function BottomArea(props: ComponentProps<typeof View>) {
  const id = useId();
  const isOnTop = use(OnTopContext);
  const [height, setHeight] = useState(0);
  useEffect(() => {
    if (!isOnTop) return undefined;
    heights.set(id, height);
    return () => void heights.delete(id);
  }, [height, id, isOnTop]);
  return <View {...props} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)} />;
}

/** A fixed footer for the page's main action, below the scrolling content. */
export const Footer = ({ style, ...rest }: ViewProps) => (
  <BottomArea {...rest} style={[styles.footer, style]} />
);

const styles = StyleSheet.create({
  footer: {
    paddingTop: verticalScale(12),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(4),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(-4)}px ${scale(16)}px rgba(10, 32, 120, 0.07)`,
  },
});
