/*
 * Draws a page head from layers: a decorative drawing at the back, then the back button, the
 * picture and the title. The caller gives the title and the back action, and may change the
 * picture's size and the background colour.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeTopSpace, scale, verticalScale } from '~/common/scaling';
import { IconButton, Image, Images, Text } from '~/components/ui';

/**
 * The size goes through scale() and is used for both width and height, so the picture's box stays
 * square whatever the caller passes.
 */
interface Props {
  title: string;
  onBack: () => void;
  /** The side of the picture. */
  size?: number;
  color?: string;
}

/** The coloured head of the pages for signing in: two players on the edge of the white sheet. */
export const AuthHeader = ({ title, onBack, size = 170, color = Colors.YELLOW }: Props) => (
  <View style={[styles.head, { backgroundColor: color }]}>
    <Svg style={StyleSheet.absoluteFill} viewBox="0 0 390 258" preserveAspectRatio="xMaxYMax slice">
      <Circle cx={296} cy={150} r={98} fill={Colors.WHITE} opacity={0.26} />
      <Path
        d="M238 92C218 44 178 44 160 92"
        stroke={Colors.BLUE}
        strokeWidth={4}
        strokeLinecap="round"
        strokeDasharray="0.1 10"
        fill="none"
      />
      <Circle cx={156} cy={110} r={10} fill={Colors.WHITE} />
    </Svg>
    <IconButton icon="ico-long-left-arrow" size={21} label={i18n.s('navigation:back')} onPress={onBack} />
    <Image
      source={Images.backToBack()}
      loadingDisabled
      resizeMode="contain"
      containStyles={[styles.players, { width: scale(size), height: scale(size) }]}
    />
    <Text size={30} weight={900} role="heading" style={styles.title}>
      {title}
    </Text>
  </View>
);

/**
 * The picture is positioned absolutely and takes no part in the column, which leaves the button at
 * the top and the title at the bottom. The title is held to 55% of the width to leave room for the
 * picture. As the height is a minimum, a title that wraps onto more lines can make the head
 * taller.
 */
const styles = StyleSheet.create({
  head: {
    minHeight: verticalScale(208),
    justifyContent: 'space-between',
    alignItems: 'flex-start',
    paddingTop: safeTopSpace + verticalScale(12),
    paddingHorizontal: scale(6),
    // The white sheet's round corners lie over the foot of the head.
    paddingBottom: verticalScale(42),
  },
  players: { position: 'absolute', right: scale(10), bottom: verticalScale(24) },
  title: { maxWidth: '55%', marginLeft: scale(14), letterSpacing: scale(-0.9) },
});
