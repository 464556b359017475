/*
 * Loads the signed-in user's review of one player and shows what fits the outcome: the review, the
 * review with controls, the form, or a prompt to write one. Opening starts the load together with
 * an eligibility check if the prompt could be needed; a submit, a delete or a retry loads again.
 * The template draws from the loader's state, the edit mode and the eligibility, and the parent
 * follows along through callbacks.
 */
import { DenormalizedReviewScope } from 'contract';
import { observable } from 'mobx';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseComponent } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import {
  cardStyle,
  Colors,
  ErrorState,
  scale,
  SvgIcon,
  Text,
  Touchable,
  verticalScale,
} from '~/components/ui';
import type { Review } from '~/stores/playerReview';
import type { Player } from '~/stores/players';
import { LoadingItem } from './LoadingItem';
import { ReviewCard, type ReviewCardOptions } from './ReviewCard';
import { UpsertPlayerReview } from './UpsertPlayerReview';

interface Props extends ReviewCardOptions {
  targetUser: Player;
  /** Adds the update and delete controls. */
  editable?: boolean;
  /** Shows the form in place of the prompt when there is no review. */
  addable?: boolean;
  /**
   * Leaves the space empty during a load, where the placeholder card would otherwise stand.
   */
  shouldHideLoader?: boolean;
  /**
   * Called when the prompt is pressed; opening a form is then up to the parent.
   */
  onGoToReviewOther?: () => void;
  /** The card has what it shows first, which may be nothing. */
  onDidOpen?: () => void;
  /**
   * Called after a reload, with undefined if there is no review. It is not called when the target
   * is the signed-in user, as nothing is loaded then.
   */
  onDidLoad?: (review: Review | undefined) => void;
  onEditModeChange?: (isEditing: boolean) => void;
  onDidDelete?: () => void;
}

/** The signed-in user's review of a player, or the way to write one. `ReviewCard` shows any given review. */
export class ReviewPlayerCard extends BaseComponent<Props> {
  /**
   * Starts as false, so the prompt stays away until the service has confirmed that a review is
   * possible.
   */
  @observable private accessor isAbleToReview = false;
  @observable private accessor editMode = false;

  /**
   * The service answers with a list even for a single pair of users. The last entry is the one
   * used, and an empty list means that there is no review.
   */
  private readonly reviews = new Loader<readonly Review[]>({
    load: () =>
      this.stores.services.playerReview.getReviews({
        sourceUserId: this.stores.states.user.userId,
        targetUserId: this.props.targetUser.userId,
        scopes: [DenormalizedReviewScope.Content],
      }),
  });

  /**
   * A failed delete ends early: the review stays on screen and the parent is not told. After a
   * success the reload is awaited as part of the action, so the action lasts until the loader has
   * caught up.
   */
  private readonly deletion = new AsyncAction(async () => {
    const { isSuccess } = await this.stores.services.playerReview.deleteReview(this.props.targetUser.userId);
    if (!isSuccess) return;
    this.props.onDidDelete?.();
    await this.load();
  });

  override async init() {
    // Both requests run side by side. With `addable` the second entry is just false, which
    // `Promise.all` accepts as a finished value. Waiting for both means that the prompt can't turn
    // up after `onDidOpen`.
    await Promise.all([this.load(), !this.props.addable && this.checkEligibility()]);
    this.props.onDidOpen?.();
  }

  private async checkEligibility() {
    const { model } = await this.stores.services.playerReview.checkReviewEligibility(
      this.props.targetUser.userId,
    );
    // A missing model counts as not eligible.
    this.isAbleToReview = model === true;
  }

  /** Every reload follows a possible change, so the earlier review is cleared. */
  readonly load = async () => {
    if (this.props.targetUser.userId === this.stores.states.user.userId) return;
    await this.reviews.reload();
    // Picks the same entry as the template does, so that the parent and the card agree on the
    // review.
    this.props.onDidLoad?.(this.reviews.value?.at(-1));
  };

  /**
   * Changes to the edit mode go through here, so that the parent hears of each one.
   */
  private setEditMode(isEditing: boolean) {
    this.editMode = isEditing;
    this.props.onEditModeChange?.(isEditing);
  }

  private readonly onDidSubmit = () => {
    // Leaving the edit mode must not be forgotten before the reload, as the form would otherwise
    // return as soon as the new review had arrived.
    this.setEditMode(false);
    void this.load();
  };

  /**
   * Only asks the question; the deletion starts when the user confirms it.
   */
  private readonly onDeleteReview = () =>
    this.stores.services.app.ui.confirm({
      title: i18n.s('UserReview:delete_title'),
      body: i18n.s('UserReview:delete_body', { who: this.props.targetUser.name }),
      yes: i18n.s('common:delete'),
      onConfirm: this.deletion.run,
    });

  /**
   * While a deletion is running the content is dimmed and both controls are disabled, so neither
   * an edit nor a second delete can begin.
   */
  private renderEditable(review: Review) {
    const { isBusy } = this.deletion;
    const controls = [
      { icon: 'ico-pen', label: 'common:update', color: Colors.BLUE, onPress: () => this.setEditMode(true) },
      { icon: 'ico-trash', label: 'common:delete', color: Colors.RED, onPress: this.onDeleteReview },
    ] as const;
    return (
      <ScrollView contentContainerStyle={styles.editable} style={isBusy && styles.deleting}>
        <ReviewCard {...this.props} review={review} />
        <View style={styles.controls}>
          {controls.map(({ icon, label, color, onPress }) => (
            <Touchable key={icon} disabled={isBusy} onPress={onPress} style={styles.control}>
              <SvgIcon name={icon} size={16} color={color} />
              <Text size={14} weight={700} color={color}>
                {i18n.s(label)}
              </Text>
            </Touchable>
          ))}
        </View>
      </ScrollView>
    );
  }

  override template(props: Props) {
    const { targetUser, editable, addable, shouldHideLoader, onGoToReviewOther } = props;
    const { state, value } = this.reviews;
    if (state === 'loading') return shouldHideLoader ? null : <LoadingItem />;
    // An empty form would let the user overwrite a review that just failed to load.
    if (state !== 'loaded') return addable ? <ErrorState onRetry={this.load} /> : null;
    const review = value?.at(-1);
    // An existing review is judged by `editMode`, a missing one by `addable`. A review outside the
    // edit mode therefore falls through to the card, and a missing one without `addable` to the
    // prompt.
    if (review ? this.editMode : addable)
      return <UpsertPlayerReview player={targetUser} review={review} onDidSubmit={this.onDidSubmit} />;
    if (review) return editable ? this.renderEditable(review) : <ReviewCard {...props} review={review} />;
    // Only the case without a review and without `addable` gets here, which is the one that `init`
    // checks the eligibility for.
    if (!this.isAbleToReview) return null;
    return (
      <Touchable onPress={onGoToReviewOther} style={[cardStyle, styles.question]}>
        <Text type="section" style={styles.words}>
          {i18n.s('common:review_question.short', { who: targetUser.name })}
        </Text>
        <SvgIcon name="ico-thumbs-down" size={24} color={Colors.RED} />
        <SvgIcon name="ico-thumbs-up" size={24} color={Colors.BLUE} />
      </Touchable>
    );
  }
}

const styles = StyleSheet.create({
  editable: { gap: verticalScale(8), padding: scale(12) },
  deleting: { opacity: 0.5 },
  controls: { flexDirection: 'row', justifyContent: 'center', gap: scale(32) },
  control: { flexDirection: 'row', alignItems: 'center', gap: scale(6), minHeight: 44 },
  words: { flex: 1 },
  question: { flexDirection: 'row', alignItems: 'center', gap: scale(16), padding: scale(16) },
});
