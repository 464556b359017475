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
import type { Row } from './Row';

/** The rows of the page sweep, by the name of their file in src/navigation/routes. */
export const tables: Record<string, Row[]> = {
  account,
  ads,
  app,
  chat,
  clubs,
  competitions,
  discover,
  feed,
  help,
  home,
  matches,
  meets,
  payments,
  players,
  rating,
  schedules,
  sharing,
  stats,
  streetCred,
};
