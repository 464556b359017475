import {
  ErrorCode,
  MeetParticipantStatus,
  MeetStatus,
  NotificationReferenceType,
} from '../../contract/index.ts';
import { Refusal } from '../core/errors.ts';
import { links } from '../core/links.ts';
import { forgetNotices, notify } from '../core/notify.ts';
import type { User } from '../core/people.ts';
import { meetDeleted, meetEvent } from './asks.ts';
import { changeMeet, forgetDue } from './keep.ts';
import { matchesOf } from './matches/stored.ts';
import { aboutMeet, cancelledMeet } from './notices.ts';
import { idsOf, peopleOf } from './people.ts';
import { MEET, meets, noteClubsOf, type Meet } from './stored.ts';
import { tellMeet } from './tell.ts';

export function cancelMeet(meet: Meet, by: User): void {
  if (meet.status === MeetStatus.Cancelled) return;
  const cancelled = changeMeet(meet.id, { by: by.id }, (draft) => {
    draft.status = MeetStatus.Cancelled;
  });
  meetEvent.tell(cancelled, 'meet.cancelled', by);
  const coming = peopleOf(meet).filter(({ status }) => status !== MeetParticipantStatus.Declined);
  notify(idsOf(coming), cancelledMeet, { ...aboutMeet(meet), by: by.name }, by.id);
}

/** A meet in which something was played stays. */
export function deleteMeet(meet: Meet): void {
  if (matchesOf(meet.id).length) throw new Refusal(405, ErrorCode.ExistingMatches);
  tellMeet('delete_meet', meet, null);
  meetDeleted.tell(meet);
  forgetNotices(NotificationReferenceType.Meet, meet.id);
  forgetDue(meet.id);
  links.forget(MEET, meet.id);
  noteClubsOf({ ...meet, groups: [] });
  meets.remove(meet.id);
}
