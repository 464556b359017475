import account from './account';
import ads from './ads';
import app from './app';
import auth from './auth';
import chats from './chats';
import clubAdmin from './clubAdmin';
import clubs from './clubs';
import coaches from './coaches';
import competitions from './competitions';
import create from './create';
import discover from './discover';
import dupr from './dupr';
import feed from './feed';
import help from './help';
import invite from './invite';
import join from './join';
import kudos from './kudos';
import meetEditor from './meetEditor';
import meets from './meets';
import notifications from './notifications';
import onboard from './onboard';
import payments from './payments';
import players from './players';
import schedules from './schedules';
import scoring from './scoring';
import screens from './screens';
import settings from './settings';
import sharing from './sharing';
import stats from './stats';
import type { Row } from './Row';

/** The rows of the page sweep, by the name of their file in src/navigation/routes. */
export const tables: Record<string, Row[]> = {
  account,
  ads,
  app,
  auth,
  chats,
  clubAdmin,
  clubs,
  coaches,
  competitions,
  create,
  discover,
  dupr,
  feed,
  help,
  invite,
  join,
  kudos,
  meetEditor,
  meets,
  notifications,
  onboard,
  payments,
  players,
  schedules,
  scoring,
  screens,
  settings,
  sharing,
  stats,
};
