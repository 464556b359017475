import { MeetParticipantStatus, MeetStatus, type Id } from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { links } from '../core/data/links.ts';
import { isActive, type User } from '../core/data/users.ts';
import { notify } from '../core/live/notify.ts';
import { NO_ROLE, writeMeet } from './changes.ts';
import { markCancelled } from './editing/ending.ts';
import { aboutMeet, tookOverMeetNotice } from './notifications/notices.ts';
import {
  notifyNewCollectors,
  notifyOfChangedMeets,
  notifyOfPlayers,
  readsAsHost,
} from './notifications/participants.ts';
import { notifyOfCancelled } from './notifications/plans.ts';
import { changePeople, withoutPerson, type Part } from './participants/changePeople.ts';
import { hostsOf, isInCharge, peopleOf } from './people.ts';
import { MEET, meets, type Meet } from './stored.ts';

const NEW_HOST = { ...NO_ROLE, status: MeetParticipantStatus.Spectator };

interface Handover {
  before: Meet;
  meet: Meet;
  /** Who hosts it now, unless somebody else did already. */
  newHost: Id | null;
}

/** Answers "can't go" for the user. `newHost` takes over if nobody else hosts. */
function leaveMeet(before: Meet, user: User, newHost: Id | null): Handover {
  const people = peopleOf(before);
  const host = newHost ?? hostsOf(before).find((id) => id !== user.id);
  const next = withoutPerson<Part>(
    people,
    user.id,
    host == null ? null : { ...NEW_HOST, reference_id: host },
  );
  const meet = writeMeet(before.id, { by: null }, (draft) => void changePeople(draft, people, next, host!));
  return { before, meet, newHost };
}

/**
 * Tells who can't come, who takes over, and whom somebody else has removed. Of a weekly meet people are told once, and of
 * those in charge that they won't come to later ones either.
 */
function notifyOfHandovers(all: readonly Handover[], user: User, removedBy: User | null): void {
  for (const series of Map.groupBy(all, ({ meet }) => meet.schedule_id ?? meet.id).values()) {
    const weeks = series[0]!.meet.schedule_id == null ? 0 : 'all';
    const changes = series.map((handover) => ({ ...handover, people: [user.id] }));
    const isForGood = series.length > 1 || isInCharge(series[0]!.before, user.id);
    notifyOfPlayers(changes, user.id, isForGood ? weeks : 0);
    for (const [newHost, [first]] of Map.groupBy(series, (handover) => handover.newHost)) {
      if (newHost == null) continue;
      const collects = readsAsHost(series, newHost);
      notify([newHost], tookOverMeetNotice, { ...aboutMeet(first!.meet), weeks, collects }, null);
    }
    notifyNewCollectors(series, user.id, weeks);
    if (removedBy) notifyOfChangedMeets(changes, removedBy, weeks);
  }
}

/**
 * For somebody whose account is closed, or who has left the club of these meets: leaves those that have not started.
 * Where they are the only host and nobody is next, the meet is canceled, or stays theirs while they have an account.
 */
export function leaveMeets(
  user: User,
  nextHostOf: (meet: Meet) => Id | null,
  isLeft: (meet: Meet) => boolean = () => true,
  removedBy: User | null = null,
): void {
  const cancelled: Meet[] = [];
  const handovers: Handover[] = [];
  const coming = links.of<Id>(user.id, MEET, { min: clock.now() }).map(({ object_id }) => object_id);
  for (const meet of meets.all(coming).toSorted((a, b) => a.start_datetime - b.start_datetime)) {
    if (meet.status === MeetStatus.Cancelled || meet.start_datetime <= clock.now() || !isLeft(meet)) continue;
    const isLastHost = hostsOf(meet).join() === String(user.id);
    const newHost = isLastHost ? nextHostOf(meet) : null;
    if (!isLastHost || newHost != null) handovers.push(leaveMeet(meet, user, newHost));
    else if (!isActive(user.id)) {
      markCancelled(meet, user);
      cancelled.push(meet);
    }
  }
  notifyOfHandovers(handovers, user, removedBy);
  notifyOfCancelled(cancelled);
}
