import {
  DenormalizedReviewScope,
  MOST_REVIEW_TAGS,
  ReviewType,
  UserReviewTags,
  MAX_LENGTH,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { invalid, notFound } from '../core/http/errors.ts';
import { atMost, oneOf, shortText, type Input } from '../core/http/input.ts';
import type { User } from '../core/data/users.ts';
import { isSelf, need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { notifyOfReview, withdrawReviewNotice } from './notices.ts';
import { reviewRecord, statsOf } from './records.ts';
import { idOf, reviewOf, reviews } from './stored.ts';
import { mayReview } from './eligibility.ts';
import { visibleTo } from './visibility.ts';

const WHOLE = Object.values(DenormalizedReviewScope);

function list(viewer: User, input: Input) {
  const [source_user_id, target_user_id] = [input.integer('source_user_id'), input.integer('target_user_id')];
  if (source_user_id == null && target_user_id == null) throw invalid('missing_parameters');
  const [type, isArchived] = [input.integer('review_type'), input.flag('is_archived')];
  const found = reviews
    .where(
      { source_user_id: source_user_id ?? undefined, target_user_id: target_user_id ?? undefined },
      { order: '-created_at' },
    )
    .filter(
      (review) =>
        (type == null || review.review_type === type) &&
        // A review that its recipient has archived stays visible to its author.
        (isArchived == null || review.is_archived === isArchived || isSelf(viewer, review.source_user_id)),
    );
  const { offset, limit } = input.page(20);
  return visibleTo(viewer, found)
    .slice(offset, offset + limit)
    .map((review) => reviewRecord(review, viewer, input.texts('scopes')));
}

function write(viewer: User, target: number, input: Input) {
  need(mayReview(viewer.id, target));
  const review_type = oneOf(ReviewType, input.integer('review_type') ?? ReviewType.Endorsement);
  const tags = review_type === ReviewType.Endorsement ? new Set(input.texts('tags')) : [];
  const before = reviewOf(viewer.id, target);
  const review = reviews.add({
    id: idOf(viewer.id, target),
    source_user_id: viewer.id,
    target_user_id: target,
    review_type,
    tags: atMost([...tags], MOST_REVIEW_TAGS).map((tag) => oneOf(UserReviewTags, tag)),
    body: shortText(input.text('body'), MAX_LENGTH.text) ?? '',
    created_at: clock.now(),
    is_archived: false,
  });
  if (before?.review_type !== review_type) {
    if (before) withdrawReviewNotice(before);
    notifyOfReview(review);
  }
  return reviewRecord(review, viewer, WHOLE);
}

export function reviewsRoutes(on: Routes): void {
  on.get('/reviews', ({ input, viewer }) => list(viewer, input));

  on.get('/reviews/eligibility', ({ input, viewer }) => ({
    is_eligible: mayReview(viewer.id, input.integer('target_user_id') ?? 0),
  }));

  on.get('/reviews/:target/stats', (call) =>
    statsOf(visibleTo(call.viewer, reviews.where({ target_user_id: call.id('target') }))),
  );

  on.put('/reviews/archive', ({ input, viewer }) => {
    const [source, target] = [input.integer('source_user_id'), input.integer('target_user_id')];
    need(target === viewer.id);
    const review = reviewOf(source ?? 0, viewer.id);
    if (!review) throw notFound();
    reviews.patch(review.id, { is_archived: input.flag('is_archived') ?? true });
  });

  on.post('/reviews/:target', (call) => write(call.viewer, call.id('target'), call.input));

  on.del('/reviews/:target', (call) => {
    const [viewer, target] = [call.viewer, call.id('target')];
    const review = reviewOf(viewer.id, target);
    if (!review) return;
    reviews.remove(review.id);
    withdrawReviewNotice(review);
  });
}
