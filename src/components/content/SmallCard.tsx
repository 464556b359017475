import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Bone, cardStyle, Skeleton, SvgIcon, Text, Touchable } from '~/components/ui';

const PICTURE = 38;

interface Props {
  /** 38 wide. */
  picture: ReactNode;
  name: string;
  isPrivate?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /** What stands below the name. */
  children?: ReactNode;
}

/** A club, player or competition wherever somebody points to it: in a post, a chat or a list to choose from. */
export const SmallCard = ({ picture, name, isPrivate, onPress, style, children }: Props) => (
  <Touchable style={[cardStyle, smallCardStyles.frame, style]} onPress={onPress}>
    {picture}
    <View style={smallCardStyles.words}>
      <View style={smallCardStyles.name}>
        <Text type="item" numberOfLines={2} style={smallCardStyles.shrinks}>
          {name}
        </Text>
        {isPrivate && <SvgIcon name="ico-lock" size={13} color={Colors.BLUE} />}
      </View>
      {children}
    </View>
  </Touchable>
);

interface GoneProps {
  /** What kind of thing it was. */
  icon: IconName;
  text: string;
  style?: StyleProp<ViewStyle>;
}

/** What somebody pointed to is no more, or nothing for the user. */
export const GoneCard = ({ icon, text, style }: GoneProps) => (
  <View style={[cardStyle, smallCardStyles.frame, smallCardStyles.gone, style]}>
    <View style={smallCardStyles.disc}>
      <SvgIcon name={icon} size={19} color={Colors.GRAY} />
    </View>
    <Text type="item" weight={600} color={Colors.DARKGRAY} numberOfLines={2} style={smallCardStyles.words}>
      {text}
    </Text>
  </View>
);

export const LoadingCard = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <Skeleton style={[cardStyle, smallCardStyles.frame, style]}>
    <Bone width={PICTURE} height={PICTURE} />
    <View style={smallCardStyles.bones}>
      <Bone width={130} height={13} />
      <Bone width={90} height={9} />
    </View>
  </Skeleton>
);

export const smallCardStyles = StyleSheet.create({
  frame: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(11),
    minHeight: scale(62),
    paddingHorizontal: scale(12),
    paddingVertical: verticalScale(11),
  },
  picture: { width: scale(PICTURE), height: scale(PICTURE), borderRadius: scale(PICTURE / 2) },
  words: { flex: 1 },
  name: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  shrinks: { flexShrink: 1 },
  gone: { backgroundColor: Colors.WHITEGRAY, boxShadow: 'none' },
  disc: {
    width: scale(PICTURE),
    height: scale(PICTURE),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(PICTURE / 2),
    backgroundColor: Colors.WHITE,
  },
  bones: { gap: scale(7) },
  /** For the `style` of a card that has been chosen. */
  picked: { boxShadow: `0 0 0 ${scale(2.5)}px ${Colors.BLUE}` },
});
