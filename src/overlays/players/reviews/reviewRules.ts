import {
  ALL_REVIEW_TYPES,
  MOST_REVIEW_TAGS,
  PUBLIC_WARNING_THRESHOLD,
  ReviewType,
  type UserReviewTags,
} from 'contract';
import i18n from '~/common/i18n';
import { ReviewTypeDescription } from '~/stores/playerReview';

/** From the worst to the best, as the form and the list of own reviews show them. */
export const REVIEW_TYPE_ORDER = [ReviewType.Warning, ReviewType.Feedback, ReviewType.Endorsement] as const;

export const reviewTypeText = (
  type: ReviewType,
  part: 'title' | 'hint' | 'note' | 'description' | 'action',
) => i18n.s(`common:${ReviewTypeDescription[type].toLowerCase()}_${part}`);

/** A tag beyond the limit replaces the one chosen first. */
export const toggleTag = (tags: readonly UserReviewTags[], tag: UserReviewTags): UserReviewTags[] =>
  tags.includes(tag) ? tags.filter((other) => other !== tag) : [...tags, tag].slice(-MOST_REVIEW_TAGS);

/** Feedback is private to the player whom it is about. */
export const readableTypes = (isViewingOther: boolean): ReviewType[] =>
  ALL_REVIEW_TYPES.filter((type) => !isViewingOther || type !== ReviewType.Feedback);

/** The type to list first, for the route's parameter. */
export const initialType = (parameter: string | undefined, isViewingOther: boolean): ReviewType =>
  readableTypes(isViewingOther).find((type) => type === Number(parameter)) ?? ReviewType.Endorsement;

export const areWarningsPublic = (count: number): boolean => count > PUBLIC_WARNING_THRESHOLD;
