/*
 * Draws a review tag as a rosette with its icon and count on top and its description below. Icon
 * and description are looked up by tag. With `isChosen` it acts as a check box whose state the
 * caller holds.
 */
import type { UserReviewTags } from 'contract';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import { UserReviewTagIcon, UserReviewTagsDescription } from '~/stores/playerReview';

interface Props {
  tag: UserReviewTags;
  /**
   * Undefined and 0 both show no number. `Boolean` matters, as a bare 0 would otherwise be
   * rendered outside a `Text`, which React Native rejects.
   */
  count?: number;
  color?: string;
  size?: number;
  iconSize?: number;
  textSize?: number;
  style?: StyleProp<ViewStyle>;
  /** Makes the tag a check box. */
  isChosen?: boolean;
  onPress?: () => void;
}

/** A positive review tag, shown as a rosette. */
export const ReviewTag = ({
  tag,
  count,
  color = Colors.BLUE,
  size = 50,
  iconSize = 20,
  textSize,
  style,
  isChosen,
  onPress,
}: Props) => {
  // Only blue rosettes are dark enough for white text.
  const ink = color === Colors.BLUE ? Colors.WHITE : Colors.BLACK;
  // The content lies over the rosette and is given its height. If it filled the whole column, the
  // icon would be centred over the description as well.
  return (
    <Touchable
      role={isChosen === undefined ? undefined : 'checkbox'}
      aria-checked={isChosen}
      onPress={onPress}
      style={[styles.column, style]}
    >
      <SvgIcon name="ico-badge" size={size} color={color} />
      <View style={[styles.content, { height: verticalScale(size) }]}>
        <SvgIcon name={UserReviewTagIcon[tag]} size={iconSize} color={ink} />
        {Boolean(count) && (
          <Text size={11} weight={800} color={ink} numberOfLines={1}>
            {count}
          </Text>
        )}
      </View>
      <Text size={textSize} align="center" color={Colors.DARKGRAY}>
        {i18n.s(`common:${UserReviewTagsDescription[tag]}`)}
      </Text>
    </Touchable>
  );
};

const styles = StyleSheet.create({
  column: { alignItems: 'center' },
  content: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
