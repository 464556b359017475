/*
 * Draws a row of pills, one for each type it is given, which act together as a radio group. The
 * parent owns the selection: a press calls `onSelect`, and the pills change when a new `selected`
 * arrives. The feedback pill also carries a dot, read from the signed-in user's badges, which is
 * why the component observes the stores.
 */
import { ReviewType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { textColorOn } from '~/common/colors';
import i18n from '~/common/i18n';
import { ChipRow, Colors, scale, Tappable, Text } from '~/components/ui';
import stores from '~/stores';
import { ReviewTypeDescriptionPlural } from '~/stores/playerReview';

interface Props {
  /**
   * The pills appear in this order, and a type that is left out can't be chosen.
   */
  types: readonly ReviewType[];
  selected: ReviewType;
  /**
   * Also called for the pill that is already chosen, which makes `CommunityTab` start that type
   * again with a new list.
   */
  onSelect: (type: ReviewType) => void;
}

export const ReviewTypeFilter = observer(({ types, selected, onSelect }: Props) => (
  <ChipRow role="radiogroup" contentContainerStyle={styles.row}>
    {types.map((type) => {
      const isChosen = type === selected;
      // Applied to the chosen pill only. Endorsements and feedback share the green, and the text
      // colour is derived from the fill to stay readable on it.
      const fill = type === ReviewType.Warning ? Colors.RED : Colors.GREEN;
      // The dot shows that there is new feedback, not how much: a count of 3 looks the same as 1,
      // and at 0 it is gone.
      return (
        <Tappable
          key={type}
          role="radio"
          aria-checked={isChosen}
          onPress={() => onSelect(type)}
          style={[styles.pill, isChosen && { backgroundColor: fill, borderColor: fill }]}
        >
          <Text
            size={13}
            weight={isChosen ? 700 : 600}
            color={isChosen ? textColorOn(fill) : Colors.DARKGRAY}
          >
            {i18n.s(`common:${ReviewTypeDescriptionPlural[type]}`)}
          </Text>
          {type === ReviewType.Feedback && stores.states.user.badges.feedback > 0 && (
            <View role="img" aria-label={i18n.s('UserReview:new_feedback')} style={styles.dot} />
          )}
        </Tappable>
      );
    })}
  </ChipRow>
));

const styles = StyleSheet.create({
  row: { paddingHorizontal: scale(12), paddingVertical: scale(12) },
  pill: {
    minHeight: scale(36),
    justifyContent: 'center',
    paddingHorizontal: scale(13),
    borderWidth: 1,
    borderRadius: scale(24),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  dot: {
    position: 'absolute',
    top: 0,
    right: scale(2),
    width: scale(8),
    height: scale(8),
    borderRadius: scale(4),
    backgroundColor: Colors.RED,
  },
});
