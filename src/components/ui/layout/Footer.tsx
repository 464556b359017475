import { StyleSheet, View, type ViewProps } from 'react-native';
import { Colors } from '~/common/colors';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';

/** A fixed footer for the page's main action, below the scrolling content. */
export const Footer = ({ style, ...rest }: ViewProps) => <View {...rest} style={[styles.footer, style]} />;

const styles = StyleSheet.create({
  footer: {
    paddingTop: verticalScale(12),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(4),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(-4)}px ${scale(16)}px rgba(10, 32, 120, 0.07)`,
  },
});
