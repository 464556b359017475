import { partnersAdvertise } from '../ads/seed.ts';
import { peopleChat } from '../channels/seed.ts';
import { peopleCoach } from '../coaches/seed.ts';
import { peopleCompete } from '../competitions/seed.ts';
import { peoplePost } from '../content/seed.ts';
import { peopleAreRated } from '../dupr/seed.ts';
import { peopleFoundClubs } from '../groups/seed.ts';
import { peoplePraiseEachOther } from '../kudos/seed.ts';
import { peopleMeet } from '../meets/seed.ts';
import { peopleReadTheirNotices } from '../notifications/seed.ts';
import { costsAreShared } from '../payments/seed.ts';
import { peopleReviewEachOther } from '../reviews/seed.ts';
import { clubsMeetWeekly } from '../schedules/seed.ts';
import { somebodyCounts } from '../statistics/seed.ts';
import { peopleMoveIn } from '../users/seed.ts';
import type { World } from './World.ts';

/** The seed scripts, one per domain. Order matters: later ones build on earlier ones. */
export const scripts: ((world: World) => void | Promise<void>)[] = [
  peopleMoveIn,
  peopleFoundClubs,
  peopleMeet,
  costsAreShared,
  clubsMeetWeekly,
  peopleCompete,
  somebodyCounts,
  peoplePraiseEachOther,
  peopleReviewEachOther,
  peopleCoach,
  peopleChat,
  peoplePost,
  peopleAreRated,
  partnersAdvertise,
  peopleReadTheirNotices,
];
