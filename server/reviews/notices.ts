import { NotificationReferenceType, ReviewType, UserNotificationKey } from '../../contract/index.ts';
import { users } from '../core/data/users.ts';
import { notice, notify, withdrawNotice, type Notice } from '../core/live/notify.ts';
import type { Review } from './stored.ts';

interface About {
  by: { id: number; name: string };
  target: number;
}

const ofType = (
  type: ReviewType,
  en: (by: string) => readonly [string, string],
  vi: (by: string) => readonly [string, string],
) =>
  notice<About>({
    key: UserNotificationKey.Kudos,
    en: ({ by }) => en(by.name),
    vi: ({ by }) => vi(by.name),
    about: ({ by, target }) => ({
      type: NotificationReferenceType.Player,
      id: by.id,
      uri: `/overlays/view-player-review/${target}/${type}`,
      context: `player.${by.id}`,
    }),
  });

const { Endorsement, Feedback } = ReviewType;

/** Warnings have none: it would tell the player at once who warned others about them. */
const reviewed: Partial<Record<ReviewType, Notice<About>>> = {
  [Endorsement]: ofType(
    Endorsement,
    (by) => [`${by} endorsed you`, 'They liked playing with you. See what they said.'],
    (by) => [`${by} đánh giá tốt về bạn`, 'Chơi với bạn thật vui. Xem họ nói gì nhé.'],
  ),
  [Feedback]: ofType(
    Feedback,
    (by) => [`${by} has feedback for you`, 'Only you can see it.'],
    (by) => [`${by} có góp ý cho bạn`, 'Chỉ bạn xem được.'],
  ),
};

const aboutReview = ({ source_user_id, target_user_id }: Review): About => ({
  by: users.get(source_user_id)!,
  target: target_user_id,
});

export function notifyOfReview(review: Review): void {
  const kind = reviewed[review.review_type];
  if (kind) notify([review.target_user_id], kind, aboutReview(review), review.source_user_id);
}

export function withdrawReviewNotice(review: Review): void {
  const kind = reviewed[review.review_type];
  if (kind) withdrawNotice(review.target_user_id, kind, aboutReview(review));
}
