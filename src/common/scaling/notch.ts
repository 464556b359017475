import { Dimensions, Platform } from 'react-native';
import { hasHomeIndicator } from '~/platform/insets';

/**
 * Screen heights in points of iPhones with a notch or a dynamic island, for a start without insets. The others are 568, 667
 * and 736. With an enlarged display, they are lower.
 */
const NOTCHED = [780, 812, 844, 852, 874, 896, 912, 926, 932, 956];

/** An iPhone whose screen has a notch or a dynamic island. */
export function isIphoneX(): boolean {
  if (Platform.OS !== 'ios' || Platform.isPad || Platform.isTV) return false;
  const { width, height } = Dimensions.get('window');
  return hasHomeIndicator || NOTCHED.includes(width) || NOTCHED.includes(height);
}
