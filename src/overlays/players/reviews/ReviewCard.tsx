/*
 * Draws one review as a card, with options that choose the heading, the colours and how much of
 * the text is shown. Several parts depend on the type: tags and the offer to endorse in return
 * belong to endorsements, while the visibility label and the acknowledged mark belong to feedback
 * and warnings. The offer leads to `openReviewOf`, which is given `onReturn` so that the list
 * behind can be brought up to date. `Body` measures the text by itself to decide whether it has to
 * be cut.
 */
import { ReviewType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, fontScale, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';
import { type Review, ReviewTypeDescription, USER_REVIEW_TYPE_COLORS } from '~/stores/playerReview';
import { EndorsementTagsIcon } from './EndorsementTagsIcon';
import { openReviewOf } from './openReviewOf';
import { ReviewAuthor } from './ReviewAuthor';

export interface ReviewCardOptions {
  /** Names the reviewer in place of the heading "Your endorsement". */
  showSourceUser?: boolean;
  showDetailButton?: boolean;
  /**
   * The number of lines at which the text is cut. Left out or 0, the text is shown in full.
   */
  descriptionNumOfLines?: number;
  /** The review is not about the signed-in user, who therefore has nothing to return. */
  isViewingOther?: boolean;
  /** Tints the card by the review's type. */
  allowColorChange?: boolean;
  style?: StyleProp<ViewStyle>;
  onReviewPress?: () => void;
}

interface Props extends ReviewCardOptions {
  review: Review;
  /** Called when the user is back from endorsing the reviewer. */
  onReturn?: () => void;
}

const { Endorsement, Feedback, Warning } = ReviewType;
const TINTS = {
  [Endorsement]: Colors.LIGHTGREEN,
  [Feedback]: Colors.LIGHTYELLOW,
  [Warning]: Colors.LIGHTRED,
};
/**
 * Endorsements have no entry, so a lookup has to come after a check of the type, as it does in the
 * card.
 */
const LABELS = { [Feedback]: 'common:private_feedback', [Warning]: 'common:public_warning' };
/**
 * The height of one line of body text. The style and the measurement in `Body` both use it, since
 * the line count would be wrong if they differed.
 */
const LINE = fontScale(20);

/**
 * Lays the text out in full first and limits it only once it proves too long, because a limited
 * text no longer reveals by its height that something is missing. Nothing here resets `isCut`, so
 * the card keys this component by the text, and a changed text is measured afresh.
 */
function Body({ text, maxLines }: { text: string; maxLines?: number }) {
  const [isCut, setCut] = useState(false);
  return (
    <>
      <Text
        type="body"
        numberOfLines={isCut ? maxLines : undefined}
        onLayout={({ nativeEvent }) => {
          // The extra half line leaves room for rounding in the layout. With 3 lines allowed and a
          // line height of 20 the limit is 70: three lines measure 60 and stay whole, four measure
          // 80 and are cut. After the cut the height is back at 60, so this does not fire again.
          if (maxLines && nativeEvent.layout.height > (maxLines + 0.5) * LINE) setCut(true);
        }}
        style={styles.body}
      >
        {text}
      </Text>
      {isCut && (
        <Text size={13} weight={700} color={Colors.BLUE}>
          {i18n.s('common:see_more')}
        </Text>
      )}
    </>
  );
}

/**
 * Options are read one by one and never spread onto a view, so a caller such as `ReviewPlayerCard`
 * can pass all its props along without harm.
 */
export const ReviewCard = observer(({ review, onReturn, ...options }: Props) => {
  const { reviewType: type, sourceUserId, isArchived, tags, content } = review;
  const { players, user } = stores.states;
  const tint = { borderColor: USER_REVIEW_TYPE_COLORS[type], backgroundColor: TINTS[type] };
  // The offer at the end needs an endorsement about the signed-in user without a `reciprocal`
  // entry, so the list that shows it has to request that scope. A reviewer who is not in the store
  // leaves the name in the offer empty.
  return (
    <Touchable
      onPress={options.onReviewPress}
      style={[styles.card, options.allowColorChange && tint, options.style]}
    >
      <View style={styles.line}>
        {options.showSourceUser ? (
          <ReviewAuthor review={review} />
        ) : (
          <Text size={12} weight={700} uppercase style={styles.heading}>
            {i18n.s('common:my_thing', { thing: i18n.s(`common:${ReviewTypeDescription[type]}`) })}
          </Text>
        )}
        {options.showDetailButton && <SvgIcon name="ico-arrow-right" size={15} color={Colors.DARKGRAY} />}
      </View>
      {type === Endorsement && tags.length > 0 && <EndorsementTagsIcon tags={tags} />}
      {type !== Endorsement && sourceUserId === user.userId && <Text size={13}>{i18n.s(LABELS[type])}</Text>}
      {content.body ? (
        <Body key={content.body} text={content.body} maxLines={options.descriptionNumOfLines} />
      ) : null}
      {type !== Endorsement && isArchived && (
        <View style={styles.line}>
          <SvgIcon name="ico-checkmark" size={13} color={Colors.GREEN} />
          <Text size={12}>{i18n.s('common:acknowledged')}</Text>
        </View>
      )}
      {type === Endorsement && !options.isViewingOther && !review.reciprocal && (
        <View style={styles.hint}>
          <Text type="note">
            {i18n.s('common:give_other_endorsement_hint', {
              other: players.getByUserId(sourceUserId)?.name ?? '',
            })}
          </Text>
          <Touchable role="link" onPress={() => openReviewOf(sourceUserId, onReturn)}>
            <Text size={13} weight={700} color={Colors.BLUE}>
              {i18n.s('common:give_endorsement')}
            </Text>
          </Touchable>
        </View>
      )}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  card: {
    gap: verticalScale(6),
    paddingVertical: verticalScale(12),
    paddingHorizontal: scale(14),
    borderWidth: 1,
    borderRadius: scale(16),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(6) },
  heading: { flex: 1 },
  body: { lineHeight: LINE },
  hint: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: scale(4),
    paddingTop: verticalScale(8),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
});
