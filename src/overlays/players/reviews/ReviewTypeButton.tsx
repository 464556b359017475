/*
 * Draws one choice of review type as a radio button: a square with an icon and a title, and a hint
 * beneath it. The selection belongs to the parent, so a press only reports back, and the colours
 * change once `selected` does.
 */
import { ReviewType } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors, scale, SvgIcon, Tappable, Text, verticalScale } from '~/components/ui';
import { USER_REVIEW_TYPE_COLORS, USER_REVIEW_TYPE_ICON } from '~/stores/playerReview';
import { reviewTypeText } from './reviewRules';

interface Props {
  type: ReviewType;
  selected: boolean;
  onPress: () => void;
}

export function ReviewTypeButton({ type, selected, onPress }: Props) {
  const fill = USER_REVIEW_TYPE_COLORS[type];
  // White is used only on the filled square of a selected warning; in the other cases the title is
  // black. The icon follows this colour only while selected.
  const ink = selected && type === ReviewType.Warning ? Colors.WHITE : Colors.BLACK;
  // The icon of an unselected choice has the colour of its type, except that an endorsement's icon
  // is blue.
  const accent = type === ReviewType.Endorsement ? Colors.BLUE : fill;
  return (
    <View style={styles.column}>
      <Tappable
        role="radio"
        aria-checked={selected}
        onPress={onPress}
        style={[styles.square, selected && { backgroundColor: fill, borderColor: fill }]}
      >
        <SvgIcon name={USER_REVIEW_TYPE_ICON[type]} size={26} color={selected ? ink : accent} />
        <Text size={12} weight={700} align="center" color={ink}>
          {reviewTypeText(type, 'title')}
        </Text>
      </Tappable>
      <Text size={11} align="center" color={selected ? Colors.BLACK : Colors.MEDIUMGRAY}>
        {reviewTypeText(type, 'hint')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, gap: verticalScale(6) },
  square: {
    minHeight: scale(88),
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(6),
    padding: scale(6),
    borderWidth: 1,
    borderRadius: scale(16),
    borderColor: Colors.LIGHTERGRAY,
  },
});
