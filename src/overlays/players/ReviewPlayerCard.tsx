import { DenormalizedReviewScope, ReviewType } from 'contract';
import { observable, observableRef } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { fontScale, scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { cardStyle, SvgIcon, Text, Touchable } from '~/components/ui';
import { type Review, ReviewTypeDescription, USER_REVIEW_TYPE_COLORS } from '~/stores/playerReview';
import type { Player } from '~/stores/players';
import { EndorsementTagsIcon } from './EndorsementTagsIcon';

interface Props {
  targetUser: Player;
  /** Leads to where the review is written. */
  onPress: () => void;
}

const GROUNDS = {
  [ReviewType.Endorsement]: Colors.LIGHTGREEN,
  [ReviewType.Feedback]: Colors.LIGHTYELLOW,
  [ReviewType.Warning]: Colors.LIGHTRED,
};
const LABELS = {
  [ReviewType.Endorsement]: null,
  [ReviewType.Feedback]: 'common:private_feedback',
  [ReviewType.Warning]: 'common:public_warning',
};
const SHOWN_LINES = 3;
const LINE = fontScale(20);

/** What the signed-in user says about somebody, or the question how it was to play with them. */
export class ReviewPlayerCard extends BaseComponent<Props> {
  override componentName = 'ReviewPlayerCard';
  /** Undefined until the server has told, so that nobody is asked for what they have said already. */
  @observableRef accessor review: Review | null | undefined = undefined;
  @observable accessor isAbleToReview = false;
  @observable accessor exceedNumberOfLines = false;

  override async init() {
    void this.load();
    const { userId } = this.props.targetUser;
    const { model } = await this.stores.services.playerReview.checkReviewEligibility(userId);
    this.isAbleToReview = model === true;
  }

  /** Keeps what it knows when that fails. */
  readonly load = async () => {
    const sourceUserId = this.stores.states.user.userId;
    const targetUserId = this.props.targetUser.userId;
    if (sourceUserId === targetUserId) return;
    const { models } = await this.stores.services.playerReview.getReviews({
      sourceUserId,
      targetUserId,
      scopes: [DenormalizedReviewScope.Content],
    });
    if (models) this.review = models.at(-1) ?? null;
  };

  private measure(height: number) {
    if (height > (SHOWN_LINES + 0.5) * LINE) this.exceedNumberOfLines = true;
  }

  private renderReview(review: Review) {
    const { reviewType, isArchived, tags, content } = review;
    const color = USER_REVIEW_TYPE_COLORS[reviewType];
    const label = LABELS[reviewType];
    return (
      <Touchable
        onPress={this.props.onPress}
        style={[styles.card, { borderColor: color, backgroundColor: GROUNDS[reviewType] }]}
      >
        <View style={styles.title}>
          <Text size={13} weight={700} uppercase style={styles.words}>
            {i18n.s('common:my_thing', { thing: i18n.s(`common:${ReviewTypeDescription[reviewType]}`) })}
          </Text>
          <SvgIcon name="ico-arrow-right" size={15} color={Colors.DARKGRAY} />
        </View>
        {label && isArchived && (
          <View style={styles.title}>
            <SvgIcon name="ico-checkmark" size={13} color={Colors.GREEN} />
            <Text type="note">{i18n.s('common:acknowledged')}</Text>
          </View>
        )}
        {tags.length > 0 && <EndorsementTagsIcon tags={tags} />}
        {label && <Text size={13}>{i18n.s(label)}</Text>}
        {content.body !== '' && (
          <Text
            type="body"
            numberOfLines={this.exceedNumberOfLines ? SHOWN_LINES : undefined}
            onLayout={({ nativeEvent }) => this.measure(nativeEvent.layout.height)}
            style={styles.body}
          >
            {content.body}
          </Text>
        )}
        {this.exceedNumberOfLines && (
          <Text size={13} weight={700} color={Colors.BLUE}>
            {i18n.s('common:see_more')}
          </Text>
        )}
      </Touchable>
    );
  }

  override template({ targetUser, onPress }: Props) {
    if (this.review) return this.renderReview(this.review);
    if (this.review === undefined || !this.isAbleToReview) return null;
    return (
      <Touchable onPress={onPress} style={[cardStyle, styles.question]}>
        <Text type="section" numberOfLines={2} style={styles.words}>
          {i18n.s('common:review_question.short', { who: targetUser.name })}
        </Text>
        <SvgIcon name="ico-thumbs-down" size={24} color={Colors.RED} />
        <SvgIcon name="ico-thumbs-up" size={24} color={Colors.BLUE} />
      </Touchable>
    );
  }
}

const styles = StyleSheet.create({
  card: {
    gap: verticalScale(6),
    paddingVertical: verticalScale(12),
    paddingHorizontal: scale(14),
    borderWidth: 1,
    borderRadius: scale(16),
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: scale(6) },
  words: { flex: 1 },
  body: { lineHeight: LINE },
  question: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(16),
    paddingVertical: verticalScale(16),
    paddingHorizontal: scale(16),
  },
});
