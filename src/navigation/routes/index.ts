import account from './account';
import ads from './ads';
import app from './app';
import chat from './chat';
import clubs from './clubs';
import competitions from './competitions';
import discover from './discover';
import feed from './feed';
import help from './help';
import home from './home';
import matches from './matches';
import meets from './meets';
import payments from './payments';
import players from './players';
import rating from './rating';
import schedules from './schedules';
import sharing from './sharing';
import stats from './stats';
import streetCred from './streetCred';

/**
 * Every screen and overlay, by URI pattern. The first match wins, so a route with a literal segment must come
 * before one with a parameter in that position.
 */
export const AppRoutes = [
  ...app,
  ...account,
  ...home,
  ...discover,
  ...meets,
  ...matches,
  ...clubs,
  ...schedules,
  ...competitions,
  ...chat,
  ...feed,
  ...players,
  ...streetCred,
  ...stats,
  ...payments,
  ...rating,
  ...sharing,
  ...ads,
  ...help,
];
