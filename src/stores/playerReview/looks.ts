/*
 * Maps each review tag and review type to its icon, and each type to its colour, as plain constant
 * lookups.
 */
import { ReviewType, UserReviewTags } from 'contract';
import { Colors, type IconName } from '~/common/colors';

/**
 * The Record type demands an entry for every tag, so a tag added to the enum fails type checking
 * until it has an icon here.
 */
export const UserReviewTagIcon: Record<UserReviewTags, IconName> = {
  [UserReviewTags.Friendly]: 'ico-smile',
  [UserReviewTags.Punctual]: 'ico-timer-check',
  [UserReviewTags.Competitive]: 'ico-trophy',
  [UserReviewTags.Organized]: 'ico-star',
  [UserReviewTags.Fair]: 'ico-scale',
  [UserReviewTags.Inspiring]: 'ico-rocket',
  [UserReviewTags.Enthusiastic]: 'ico-heart-energy',
  [UserReviewTags.Funny]: 'ico-joker',
  [UserReviewTags.Smart]: 'ico-light-bulb',
  [UserReviewTags.Focused]: 'ico-focus',
  [UserReviewTags.Generous]: 'ico-gift',
  [UserReviewTags.Helpful]: 'ico-handshake',
};

/**
 * The values are typed as plain strings because Feedback uses a literal colour instead of one from
 * Colors.
 */
export const USER_REVIEW_TYPE_COLORS: Record<ReviewType, string> = {
  [ReviewType.Endorsement]: Colors.GREEN,
  [ReviewType.Feedback]: '#FE8617',
  [ReviewType.Warning]: Colors.RED,
};

export const USER_REVIEW_TYPE_ICON: Record<ReviewType, IconName> = {
  [ReviewType.Endorsement]: 'ico-thumbs-up',
  [ReviewType.Feedback]: 'ico-chat-bubble',
  [ReviewType.Warning]: 'ico-transparent-warning',
};
