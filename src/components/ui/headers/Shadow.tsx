/*
 * Renders a stretched image strip as a shadow, and nothing on iOS.
 */
import { Platform, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { verticalScale } from '~/common/scaling';
import { Images } from '../artwork';
import { Image } from '../images/Image';

/** The shadow below a bar, for platforms without a native one. @public */
export const Shadow = ({ style }: { style?: StyleProp<ViewStyle> }) =>
  Platform.OS === 'ios' ? null : (
    <Image
      source={Images.shadow()}
      resizeMode="stretch"
      loadingDisabled
      containStyles={[styles.strip, style]}
    />
  );

/**
 * The strip lies over the content at the top of its parent, and touches pass through it. The
 * caller's `style` comes later and can move it.
 */
const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    top: 0,
    width: '100%',
    height: verticalScale(12),
    pointerEvents: 'none',
  },
});
