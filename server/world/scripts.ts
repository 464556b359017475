import { seedAds } from '../ads/seed.ts';
import { seedChats } from '../channels/seed.ts';
import { seedCoaches } from '../coaches/seed.ts';
import { seedCompetitions } from '../competitions/seed.ts';
import { seedPosts } from '../content/seed.ts';
import { seedRatings } from '../dupr/seed.ts';
import { seedClubs } from '../groups/seed.ts';
import { seedKudos } from '../kudos/seed.ts';
import { seedMeets } from '../meets/seed.ts';
import { seedNotifications } from '../notifications/seed.ts';
import { seedPayments } from '../payments/seed.ts';
import { seedReviews } from '../reviews/seed.ts';
import { seedSchedules } from '../schedules/seed.ts';
import { seedStatistics } from '../statistics/seed.ts';
import { seedUsers } from '../users/seed.ts';
import type { World } from './World.ts';

/** The seed scripts, one per domain. Order matters: later ones build on earlier ones. */
export const scripts: ((world: World) => void | Promise<void>)[] = [
  seedUsers,
  seedClubs,
  seedMeets,
  seedPayments,
  seedSchedules,
  seedCompetitions,
  seedStatistics,
  seedKudos,
  seedReviews,
  seedCoaches,
  seedChats,
  seedPosts,
  seedRatings,
  seedAds,
  seedNotifications,
];
