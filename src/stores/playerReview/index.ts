export { USER_REVIEW_TYPE_COLORS, USER_REVIEW_TYPE_ICON, UserReviewTagIcon } from './looks';
export { PlayerReviewServices } from './PlayerReviewServices';
export { PlayerReviewStats } from './PlayerReviewStats';
export { Review } from './Review';
export { ReviewTypeDescription, ReviewTypeDescriptionPlural, UserReviewTagsDescription } from './texts';
