import { ReviewType, UserReviewTags } from 'contract';

const { Endorsement, Feedback, Warning } = ReviewType;

/**
 * Key stems by type, for "common:Warning", "common:A_gave_B_Warning" and, in lower case,
 * "common:warning_title".
 */
export const ReviewTypeDescription = {
  [Endorsement]: 'Endorsement',
  [Feedback]: 'Feedback',
  [Warning]: 'Warning',
} as const;

/** The plural text keys: "common:Warnings". */
export const ReviewTypeDescriptionPlural = {
  [Endorsement]: 'Endorsements',
  [Feedback]: 'Feedbacks',
  [Warning]: 'Warnings',
} as const;

/** The text key of each tag: "common:review_tag.fair". */
export const UserReviewTagsDescription = Object.fromEntries(
  Object.values(UserReviewTags).map((tag) => [tag, `review_tag.${tag}`]),
) as { [Tag in UserReviewTags]: `review_tag.${Tag}` };
