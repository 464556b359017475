import './closedAccounts.ts';
import type { Routes } from './core/http/routes.ts';
import { adsRoutes } from './ads/index.ts';
import { appRoutes } from './app/routes.ts';
import { authRoutes } from './auth/routes.ts';
import { awardsRoutes } from './awards/index.ts';
import { channelsRoutes } from './channels/index.ts';
import { coachesRoutes } from './coaches/index.ts';
import { competitionsRoutes } from './competitions/index.ts';
import { contentRoutes } from './content/index.ts';
import { duprRoutes } from './dupr/index.ts';
import { feedbackRoutes } from './feedback/routes.ts';
import { gifsRoutes } from './gifs/index.ts';
import { groupsRoutes } from './groups/index.ts';
import { kudosRoutes } from './kudos/index.ts';
import { mapsRoutes } from './maps/index.ts';
import { mediaRoutes } from './media/index.ts';
import { meetsRoutes } from './meets/index.ts';
import { notificationsRoutes } from './notifications/index.ts';
import { pagesRoutes } from './pages/routes.ts';
import { paymentsRoutes } from './payments/index.ts';
import { playersRoutes } from './players/index.ts';
import { reviewsRoutes } from './reviews/index.ts';
import { schedulesRoutes } from './schedules/index.ts';
import { searchRoutes } from './search/index.ts';
import { statisticsRoutes } from './statistics/index.ts';
import { usersRoutes } from './users/index.ts';

const domains: ((on: Routes) => void)[] = [
  appRoutes,
  authRoutes,
  usersRoutes,
  playersRoutes,
  coachesRoutes,
  reviewsRoutes,
  kudosRoutes,
  awardsRoutes,
  feedbackRoutes,
  mediaRoutes,
  pagesRoutes,
  mapsRoutes,
  groupsRoutes,
  meetsRoutes,
  schedulesRoutes,
  competitionsRoutes,
  statisticsRoutes,
  paymentsRoutes,
  channelsRoutes,
  gifsRoutes,
  contentRoutes,
  notificationsRoutes,
  searchRoutes,
  duprRoutes,
  adsRoutes,
];

export function addDomains(on: Routes): void {
  for (const add of domains) add(on);
}
