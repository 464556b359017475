import { MeetParticipantStatus, MeetStatus, type Id } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { links } from '../core/data/links.ts';
import type { User } from '../core/data/users.ts';
import { notify } from '../core/live/notify.ts';
import { changeMeet, setStatus } from './changes.ts';
import { markCancelled } from './editing/ending.ts';
import { aboutMeet, tookOverMeetNotice } from './notifications/notices.ts';
import { notifyOfAnswer } from './notifications/participants.ts';
import { notifyOfCancelled } from './notifications/plans.ts';
import { makeHost } from './participants/writeEntry.ts';
import { entryOf, hostsOf } from './people.ts';
import { MEET, meets, type Meet } from './stored.ts';

const { Declined } = MeetParticipantStatus;

/** Answers "can't go" for the user. If they are the only host, `nextHost` takes over. */
function leaveMeet(meet: Meet, user: User, nextHost: Id | null): void {
  const own = entryOf(meet, user.id)!;
  const saved = changeMeet(meet.id, { by: null }, (draft) => {
    if (nextHost != null) makeHost(draft, nextHost);
    setStatus(entryOf(draft, user.id)!, Declined);
  });
  if (nextHost != null) notify([nextHost], tookOverMeetNotice, aboutMeet(saved), null);
  notifyOfAnswer(saved, entryOf(saved, user.id)!, own, user);
}

/**
 * For an account that is closed: leaves the meets that have not started. Where it is the only host and nobody is next,
 * the meet is canceled.
 */
export function leaveMeets(user: User, nextHostOf: (meet: Meet) => Id | null): void {
  const cancelled: Meet[] = [];
  const coming = links.of<Id>(user.id, MEET, { min: clock.now() }).map(({ object_id }) => object_id);
  for (const meet of meets.all(coming)) {
    if (meet.status === MeetStatus.Cancelled || meet.start_datetime <= clock.now()) continue;
    const isLastHost = hostsOf(meet).join() === String(user.id);
    const nextHost = isLastHost ? nextHostOf(meet) : null;
    if (isLastHost && nextHost == null) {
      markCancelled(meet, user);
      cancelled.push(meet);
    } else leaveMeet(meet, user, nextHost);
  }
  notifyOfCancelled(cancelled);
}
