import { MeetParticipantStatus, MeetParticipantType, MeetStatus, type Id } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { links } from '../../core/data/links.ts';
import type { User } from '../../core/data/users.ts';
import { notify } from '../../core/live/notify.ts';
import { changeMeet, setStatus } from '../changes.ts';
import { cancelMeet } from '../editing/ending.ts';
import { aboutMeet, tookOverMeetNotice } from '../notices.ts';
import { MEET, meets, type Meet, type MeetDocument } from '../stored.ts';
import { notifyOfAnswer } from './entries.ts';
import { newEntry } from './newEntry.ts';
import { entryOf, hostsOf } from './people.ts';

const { Declined, Spectator } = MeetParticipantStatus;

/** Somebody who was not in the meet is added without taking a spot. */
export function makeHost(meet: MeetDocument, userId: Id): void {
  const held = entryOf(meet, userId);
  const host = { reference_type: MeetParticipantType.User, reference_id: userId, is_host: true };
  if (!held) meet.participants.push(newEntry({ ...host, status: Spectator }, userId));
  else {
    if (held.status === Declined) setStatus(held, Spectator);
    held.is_host = true;
  }
}

/** Answers "can't go" for the user. If they are the only host, `nextHost` takes over, or the meet is canceled. */
function leaveMeet(meet: Meet, user: User, nextHost: Id | null): void {
  const own = entryOf(meet, user.id)!;
  const isLastHost = own.is_host && hostsOf(meet).length === 1;
  if (isLastHost && nextHost == null) return cancelMeet(meet, user);
  const saved = changeMeet(meet.id, { by: null }, (draft) => {
    if (isLastHost) makeHost(draft, nextHost!);
    setStatus(entryOf(draft, user.id)!, Declined);
  });
  if (isLastHost) notify([nextHost!], tookOverMeetNotice, { ...aboutMeet(saved), by: user.name }, null);
  notifyOfAnswer(saved, entryOf(saved, user.id)!, own.status, user);
}

/** For an account that is closed: leaves the meets that have not started. */
export function leaveMeets(user: User, nextHostOf: (meet: Meet) => Id | null): void {
  const coming = links.of<Id>(user.id, MEET, { min: clock.now() }).map(({ object_id }) => object_id);
  for (const meet of meets.all(coming))
    if (meet.status !== MeetStatus.Cancelled && meet.start_datetime > clock.now())
      leaveMeet(meet, user, nextHostOf(meet));
}
