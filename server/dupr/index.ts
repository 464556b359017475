/*
 * Connects the linked ratings to other modules: rating lookups get the record without its user id,
 * and erasing an account removes its link.
 */
import { duprOf } from '../players/index.ts';
import { accountErased } from '../users/index.ts';
import { ratings } from './links.ts';

export { ratings } from './links.ts';
export { ratedMatchOfCompetition } from './matches.ts';
export { duprRoutes } from './routes.ts';

duprOf.implement((userId) => {
  const linked = ratings.get(userId);
  if (!linked) return null;
  const { id: _user, ...rating } = linked;
  return rating;
});

accountErased.on((user) => ratings.remove(user.id));
