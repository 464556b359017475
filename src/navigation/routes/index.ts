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

/**
 * Every screen and overlay, by URI pattern. Each file has the pages of the folder of its name in src/overlays, and
 * `screens` those of src/screens. The first match wins, so a route with a literal segment must come before one with a
 * parameter in that position.
 */
export const AppRoutes = [
  ...account,
  ...ads,
  ...app,
  ...auth,
  ...chats,
  ...clubAdmin,
  ...clubs,
  ...coaches,
  ...create,
  ...discover,
  ...dupr,
  ...feed,
  ...help,
  ...invite,
  ...join,
  ...kudos,
  ...meetEditor,
  ...meets,
  ...notifications,
  ...onboard,
  ...payments,
  ...players,
  ...schedules,
  ...scoring,
  ...competitions,
  ...screens,
  ...settings,
  ...sharing,
  ...stats,
];
