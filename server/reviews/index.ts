import { ReviewType } from '../../contract/index.ts';
import { newFeedback } from '../users/index.ts';
import { reviews } from './stored.ts';

export { reviewsRoutes } from './routes.ts';

newFeedback.implement(
  (target_user_id, since) =>
    reviews
      .where({ target_user_id, created_at: { min: since + 1 } })
      .filter(({ review_type }) => review_type === ReviewType.Feedback).length,
);
