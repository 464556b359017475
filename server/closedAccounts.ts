import { UserStatus } from '../contract/index.ts';
import { handOverChats } from './channels/index.ts';
import { leaveCompetitions } from './competitions/index.ts';
import { leaveClubs } from './groups/index.ts';
import { leaveMeets } from './meets/index.ts';
import { leaveSchedules, nextHostOf } from './schedules/index.ts';
import { statusChanged } from './users/index.ts';

/**
 * An account that is blocked, deleted or marked for deletion takes part in nothing that is yet to come, and what it alone
 * was in charge of goes to whoever is next. Clubs, chats and history stay, for when it is restored. The order
 * matters: a club's new admin takes over its schedules, and their host the meets.
 */
statusChanged.on((user) => {
  if (user.status === UserStatus.Active) return;
  leaveClubs(user);
  leaveSchedules(user.id);
  leaveMeets(user, (meet) => nextHostOf(meet, user.id));
  leaveCompetitions(user);
  handOverChats(user.id);
});
