import { ReviewType } from '../../contract/index.ts';
import { users } from '../core/data/users.ts';
import { newFeedback } from '../users/index.ts';
import { reviews } from './stored.ts';
import { visibleTo } from './visibility.ts';

export { reviewsRoutes } from './routes.ts';

newFeedback.implement((target_user_id, since) => {
  const recent = reviews.where({ target_user_id, created_at: { min: since + 1 } });
  const feedback = recent.filter(({ review_type }) => review_type === ReviewType.Feedback);
  return visibleTo(users.get(target_user_id)!, feedback).length;
});
