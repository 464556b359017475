/*
 * Connects the stored profiles to the users and players modules: loading it registers the answers
 * to their questions about coaches and the clean-up after an erased account.
 */
import { coachProfileOf } from '../players/index.ts';
import { removeMedia } from '../media/index.ts';
import { accountErased, coachProfilesOf } from '../users/index.ts';
import { coachRecord, maySeeCoach } from './records.ts';
import { coaches } from './stored.ts';

export { coachesRoutes } from './routes.ts';
export { coaches } from './stored.ts';

coachProfilesOf.implement((user_id) => coaches.where({ user_id }).map(coachRecord));

// A profile that the viewer may not see is answered with null, just like one that does not exist.
coachProfileOf.implement((user_id, sport_id, viewer) => {
  const coach = coaches.first({ user_id, sport_id });
  return coach && maySeeCoach(viewer, coach) ? coachRecord(coach) : null;
});

accountErased.on(({ id: user_id }) => {
  for (const { id, media } of coaches.where({ user_id })) {
    media.forEach(removeMedia);
    coaches.remove(id);
  }
});
