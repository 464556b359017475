import { type ReviewRecord, ReviewType, type UserReviewTags } from 'contract';
import i18n from '~/common/i18n';
import { flag, model, number, oneOf, plain, resets } from '../base';
import { UserReviewTagsDescription } from './texts';

type Content = NonNullable<ReviewRecord['content']>;

/** What one player says about another. Each reply is the whole of it. */
export class Review extends model<ReviewRecord>()({
  sourceUserId: number('source_user_id'),
  targetUserId: number('target_user_id'),
  reviewType: oneOf('review_type', ReviewType.Endorsement as ReviewType),
  /** Of endorsements only, and three at most. */
  tags: resets(plain('tags', [] as readonly UserReviewTags[])),
  /** Its `body` is the text. */
  content: resets(plain('content', { body: '', created_at: 0 } as Content)),
  createdAt: number('created_at'),
  /** The reviewed player has taken note of it. */
  isArchived: resets(flag('is_archived')),
  answer: resets(plain('reciprocal', null as ReviewRecord | null)),
}) {
  /** What the reviewed player says in return, when that was asked for. */
  get reciprocal(): Review | null {
    return this.answer && new Review(this.states, this.answer);
  }

  get tagsDescription(): string {
    return this.tags.map((tag) => i18n.s(`common:${UserReviewTagsDescription[tag]}`)).join(', ');
  }
}
