import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Bone, cardStyle, Skeleton, SvgIcon, Text, Touchable } from '~/components/ui';

const PICTURE = 38;

interface Props {
  /** Style it with `smallCardStyles.picture`. */
  picture: ReactNode;
  name: string;
  isPrivate?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /** Rendered below the name. */
  children?: ReactNode;
}

/** The compact card of a club, player or competition in a post, a chat or a picker. */
export const SmallCard = ({ picture, name, isPrivate, onPress, style, children }: Props) => (
  <Touchable style={[smallCardStyles.card, smallCardStyles.row, style]} onPress={onPress}>
    {picture}
    <View style={smallCardStyles.words}>
      <NameWithLock name={name} isPrivate={isPrivate} />
      {children}
    </View>
  </Touchable>
);

export const NameWithLock = ({ name, isPrivate }: Pick<Props, 'name' | 'isPrivate'>) => (
  <View style={smallCardStyles.name}>
    <Text type="item" numberOfLines={2} style={smallCardStyles.shrinks}>
      {name}
    </Text>
    {isPrivate && <SvgIcon name="ico-lock" size={13} color={Colors.BLUE} style={smallCardStyles.lock} />}
  </View>
);

interface GoneProps {
  /** The icon for the attachment's type. */
  icon: IconName;
  text: string;
  style?: StyleProp<ViewStyle>;
}

/** The card of an attachment that was deleted, or that the user may not see. */
export const GoneCard = ({ icon, text, style }: GoneProps) => (
  <View style={[smallCardStyles.card, smallCardStyles.row, style, smallCardStyles.gone]}>
    <View style={[smallCardStyles.picture, smallCardStyles.disc]}>
      <SvgIcon name={icon} size={19} color={Colors.GRAY} />
    </View>
    <View style={smallCardStyles.words}>
      <Text type="item" weight={600} color={Colors.DARKGRAY} numberOfLines={2}>
        {text}
      </Text>
    </View>
  </View>
);

export const LoadingCard = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <Skeleton style={[smallCardStyles.card, smallCardStyles.row, style]}>
    <Bone width={PICTURE} height={PICTURE} />
    <View style={[smallCardStyles.words, smallCardStyles.bones]}>
      <Bone width={130} height={13} />
      <Bone width={90} height={9} />
    </View>
  </Skeleton>
);

export const smallCardStyles = StyleSheet.create({
  /** On a white page, the shadow alone does not show the card's edge. */
  card: { ...StyleSheet.flatten(cardStyle), borderWidth: 1, borderColor: Colors.LIGHTPURPLE },
  row: {
    flexDirection: 'row',
    gap: scale(11),
    paddingHorizontal: scale(12),
    paddingVertical: verticalScale(11),
  },
  picture: { width: scale(PICTURE), height: scale(PICTURE), borderRadius: scale(PICTURE / 2) },
  /** Centres a single line vertically beside the picture. */
  words: { flex: 1, minHeight: scale(PICTURE), justifyContent: 'center' },
  name: { flexDirection: 'row', gap: scale(5) },
  shrinks: { flexShrink: 1 },
  lock: { marginTop: scale(3) },
  gone: { backgroundColor: Colors.WHITEGRAY, borderColor: Colors.WHITEGRAY, boxShadow: 'none' },
  disc: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.WHITE },
  bones: { gap: scale(7) },
  /** The `style` of a selected card. */
  picked: { boxShadow: `0 0 0 ${scale(2.5)}px ${Colors.BLUE}` },
});
