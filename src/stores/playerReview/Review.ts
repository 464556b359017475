import { type ReviewRecord, ReviewType, type UserReviewTags } from 'contract';
import i18n from '~/common/i18n';
import { flag, model, number, oneOf, plain, resets } from '../base';
import { UserReviewTagsDescription } from './texts';

type Content = NonNullable<ReviewRecord['content']>;

/** One player's review of another. Responses always contain all its fields. */
export class Review extends model<ReviewRecord>()({
  sourceUserId: number('source_user_id'),
  targetUserId: number('target_user_id'),
  reviewType: oneOf('review_type', ReviewType.Endorsement as ReviewType),
  /** Only on endorsements, and at most three. */
  tags: resets(plain('tags', [] as readonly UserReviewTags[])),
  /** Its `body` is the text. */
  content: resets(plain('content', { body: '', created_at: 0 } as Content)),
  createdAt: number('created_at'),
  /** The reviewed player has archived it. */
  isArchived: resets(flag('is_archived')),
  answer: resets(plain('reciprocal', null as ReviewRecord | null)),
}) {
  /** The reviewed player's review of the author, if it was requested. */
  get reciprocal(): Review | null {
    return this.answer && new Review(this.states, this.answer);
  }

  get tagsDescription(): string {
    return this.tags.map((tag) => i18n.s(`common:${UserReviewTagsDescription[tag]}`)).join(', ');
  }
}
