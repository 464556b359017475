/*
 * Builds a header whose title sits at the bottom left and whose picture is placed absolutely at
 * the right. The picture's size drives the layout: it sets the header's minimum height, the
 * picture's square and the right margin that keeps the title clear of it. With the default of 170
 * these are 230, 170 and 194 before scaling. FlyingBall is positioned in percentages of its
 * parent, so it moves and grows with the box that it is put in.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeTopSpace, scale, verticalScale } from '~/common/scaling';
import { IconButton, Image, Images, Text } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';

interface Props {
  title: string;
  /**
   * The title only has the width that the picture leaves, so a long word beside a large picture
   * may need a smaller size.
   */
  titleSize?: number;
  /** Without it there is no back button. */
  onBack?: () => void;
  /**
   * Fitted with "contain", so a picture that isn't square is shown whole, with space around it.
   */
  picture?: ComponentProps<typeof Image>['source'];
  /** The picture's width and height. */
  size?: number;
  color?: string;
  /**
   * Drawn over the pale spot but under the picture, inside the picture's square. Absolute
   * positions therefore refer to that square and not to the header.
   */
  children?: ReactNode;
}

/** The coloured header of a form: its title, and an illustration on the edge of the white sheet below. */
export const AuthHeader = ({
  title,
  titleSize = 30,
  onBack,
  picture = Images.backToBack(),
  size = 170,
  color = Colors.YELLOW,
  children,
}: Props) => (
  <View style={[styles.head, { minHeight: verticalScale(size + 60), backgroundColor: color }]}>
    <PageAnnouncement title={title} />
    <View style={[styles.place, { width: scale(size), height: scale(size) }]}>
      <View style={styles.spot} />
      {children}
      <Image source={picture} loadingDisabled resizeMode="contain" containStyles={styles.picture} />
    </View>
    {onBack && (
      <IconButton
        icon="ico-long-left-arrow"
        size={21}
        label={i18n.s('navigation:back')}
        onPress={onBack}
        style={styles.back}
      />
    )}
    <Text
      size={titleSize}
      weight={900}
      role="heading"
      keepsSize
      style={[styles.title, { marginRight: scale(size + 24) }]}
    >
      {title}
    </Text>
  </View>
);

/** A decorative ball in the header. */
export const FlyingBall = () => (
  <Svg aria-hidden viewBox="0 0 102 72" style={styles.ball}>
    <Path
      d="M92 44C72 -4 32 -4 14 44"
      stroke={Colors.BLUE}
      strokeWidth={4}
      strokeLinecap="round"
      strokeDasharray="0.1 10"
      fill="none"
    />
    <G transform="translate(10 62)">
      <Circle r={10} fill={Colors.WHITE} />
      <Path
        d="M-7 -7Q1 0 -7 7M7 -7Q-1 0 7 7"
        stroke={Colors.BLUE}
        strokeWidth={2}
        strokeLinecap="round"
        fill="none"
      />
    </G>
  </Svg>
);

/**
 * The header must clip its content, because the spot is larger than the picture's square: at 170
 * it is 204 wide and starts 17 to the left, so it ends 17 past the square, which is only 10 from
 * the header's edge. The title's automatic top margin takes up the spare height, which keeps the
 * back button at the top although the content is aligned to the end.
 */
const styles = StyleSheet.create({
  head: {
    justifyContent: 'flex-end',
    overflow: 'hidden',
    paddingTop: safeTopSpace + verticalScale(12),
    paddingHorizontal: scale(6),
    // The white sheet's rounded corners overlap the bottom of the header.
    paddingBottom: verticalScale(42),
  },
  place: { position: 'absolute', right: scale(10), bottom: verticalScale(24) },
  picture: StyleSheet.absoluteFill,
  spot: {
    position: 'absolute',
    left: '-10%',
    top: '-6%',
    width: '120%',
    height: '120%',
    borderRadius: scale(120),
    backgroundColor: 'rgba(255, 255, 255, 0.26)',
  },
  ball: { position: 'absolute', left: '-44%', top: '-8%', width: '60%', height: '42%' },
  back: { alignSelf: 'flex-start' },
  title: { marginTop: 'auto', marginLeft: scale(14), letterSpacing: scale(-0.9) },
});
