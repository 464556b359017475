/*
 * Draws a club's picture cropped to a circle, or hands over to the sport's disc when there is no
 * picture. Both paths take their measurements from the same size entry.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Image } from '~/components/ui';
import { discUrl } from '~/stores/media';
import { SportDisc } from '../sports/SportDisc';

interface Props {
  imageUrl?: string | null;
  /** Selects the fallback icon for a club without a picture. */
  sportId?: number | null;
  size?: keyof typeof SIZES;
  style?: StyleProp<ViewStyle>;
}

const SIZES = {
  xs: { disc: 24, icon: 12 },
  sm: { disc: 32, icon: 16 },
  md: { disc: 48, icon: 22 },
  lg: { disc: 64, icon: 24 },
  xl: { disc: 96, icon: 36 },
  '2xl': { disc: 128, icon: 54 },
};

/** A club's picture, or the icon of its sport. */
export function GroupAvatar({ imageUrl, sportId, size = 'md', style }: Props) {
  const { disc, icon } = SIZES[size];
  // An empty string counts as no picture, just like null or undefined.
  if (!imageUrl) return <SportDisc sportId={sportId} size={disc} iconSize={icon} style={style} />;
  // A radius as large as the side, such as 48 on a 48 wide box, is more than the half that a
  // circle needs.
  const round = { width: scale(disc), height: scale(disc), borderRadius: scale(disc) };
  return (
    <View style={[round, styles.disc, style]}>
      <Image source={discUrl(imageUrl, disc)} loadingDisabled containStyles={styles.picture} />
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { overflow: 'hidden', backgroundColor: Colors.BLUE },
  picture: StyleSheet.absoluteFill,
});
