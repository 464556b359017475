/*
 * Lets the user write or change a review by choosing a type, picking tags for an endorsement and
 * entering text. One form object holds these three values; the controls write to it with `set`,
 * and the template draws from it. Whether the values may be sent is worked out again on each
 * render and governs the button in the footer. A success is handed to the parent, which decides
 * what happens next, while a failure shows an error and leaves the form in place.
 */
import { AllUserReviewTags, MAX_LENGTH, MOST_REVIEW_TAGS, ReviewType, type UserReviewTags } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import { Form, SlottedKeyboardAwareScrollView } from '~/components/forms';
import { ReviewTag } from '~/components/players/ReviewTag';
import { Button, Colors, scale, Text, TextInput, verticalScale } from '~/components/ui';
import { IndicatorTypes } from '~/stores/app';
import type { Review } from '~/stores/playerReview';
import type { Player } from '~/stores/players';
import { REVIEW_TYPE_ORDER, reviewTypeText, toggleTag } from './reviewRules';
import { ReviewTypeButton } from './ReviewTypeButton';

interface Props {
  player: Player;
  /** The user's existing review of the player, which a submit replaces. */
  review?: Review;
  onDidSubmit?: () => void;
}

const { Endorsement, Feedback, Warning } = ReviewType;
const BUTTONS = { [Endorsement]: 'green-bg', [Feedback]: 'blue', [Warning]: 'red-bg' } as const;

/** The form for an endorsement, private feedback or a warning. */
export class UpsertPlayerReview extends BaseComponent<Props> {
  /**
   * The starting values are taken from the props once, when the component is created, so a
   * different `review` passed in later does not reach the form. Without a review it starts as an
   * endorsement with no tags and no text.
   */
  private readonly form = new Form({
    initial: {
      type: this.props.review?.reviewType ?? Endorsement,
      tags: this.props.review?.tags ?? ([] as readonly UserReviewTags[]),
      body: this.props.review?.content.body ?? '',
    },
    save: ({ type, tags, body }) => {
      // A player whose id is 0 or absent is replaced by the target of the existing review. The
      // assertion therefore asks callers to pass a review along with such a player.
      const targetUserId = this.props.player.userId || this.props.review!.targetUserId;
      return this.stores.services.playerReview.createReview(targetUserId, type, tags, body, { silent: true });
    },
    // Looks the callback up on success, so the one in the current props is called.
    onSuccess: () => this.props.onDidSubmit?.(),
    onFailure: () => {
      const message = i18n.s('common:create_review_error');
      this.stores.services.app.ui.indicate(message, undefined, undefined, IndicatorTypes.Error, 'top');
    },
  });

  /**
   * `tags` can start out as the array of the existing review, so a press hands the form the result
   * of `toggleTag` and leaves this list as it is.
   */
  private renderTags(tags: readonly UserReviewTags[]) {
    return (
      <>
        <Text size={14} weight={700}>
          {i18n.s('common:endorsement_tag_selection')} · {tags.length}/{MOST_REVIEW_TAGS}
        </Text>
        <View style={styles.tags}>
          {AllUserReviewTags.map((tag) => (
            <ReviewTag
              key={tag}
              tag={tag}
              size={38}
              iconSize={16}
              textSize={10}
              isChosen={tags.includes(tag)}
              color={tags.includes(tag) ? Colors.BLUE : Colors.GRAY}
              onPress={() => this.form.set({ tags: toggleTag(tags, tag) })}
              style={styles.tag}
            />
          ))}
        </View>
      </>
    );
  }

  override template({ player }: Props) {
    const { form } = this;
    const { type, tags, body } = form.values;
    // An endorsement needs a tag and may go without text; feedback and warnings need text. Two
    // spaces trim to an empty string and keep the button disabled, but the text that is sent is
    // not trimmed.
    const isValid = type === Endorsement ? tags.length > 0 : body.trim() !== '';
    // Serves as the field's label as well, because a placeholder disappears once something has
    // been typed.
    const placeholder = reviewTypeText(type, 'note');
    // Choosing feedback or a warning below empties the tags, which only an endorsement can show,
    // so going back to an endorsement starts without any. The text is kept through each change of
    // type.
    return (
      <SlottedKeyboardAwareScrollView
        style={styles.form}
        contentStyle={styles.content}
        footer={
          <Button
            type={BUTTONS[type]}
            label={reviewTypeText(type, 'action')}
            disabled={!isValid}
            {...form.button()}
          />
        }
      >
        <Text size={18} weight={800} align="center" role="heading" style={styles.title}>
          {i18n.s('common:review_question', { who: player.name })}
        </Text>
        <View role="radiogroup" style={styles.types}>
          {REVIEW_TYPE_ORDER.map((choice) => (
            <ReviewTypeButton
              key={choice}
              type={choice}
              selected={choice === type}
              onPress={() => form.set({ type: choice, tags: choice === Endorsement ? tags : [] })}
            />
          ))}
        </View>
        {type === Endorsement && this.renderTags(tags)}
        <TextInput
          multiline
          aria-label={placeholder}
          placeholder={placeholder}
          maxLength={MAX_LENGTH.text}
          value={body}
          onChangeText={(text) => form.set({ body: text })}
          style={styles.input}
        />
        <Text type="note">{reviewTypeText(type, 'description')}</Text>
      </SlottedKeyboardAwareScrollView>
    );
  }
}

/**
 * A tag takes a quarter of the width, so four fill a row exactly. The tags have a gap between rows
 * only, since one between columns would push the fourth onto the next row.
 */
const styles = StyleSheet.create({
  form: { backgroundColor: Colors.WHITE },
  content: { flexGrow: 1, gap: verticalScale(8), padding: scale(16) },
  title: { marginHorizontal: scale(24) },
  types: { flexDirection: 'row', gap: scale(10), marginVertical: verticalScale(4) },
  tags: { flexDirection: 'row', flexWrap: 'wrap', rowGap: verticalScale(4) },
  tag: { width: '25%' },
  input: { flexGrow: 1, minHeight: scale(68) },
});
