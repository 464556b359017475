import {
  ErrorCode,
  MeetParticipantStatus,
  MeetStatus,
  NotificationReferenceType,
} from '../../../contract/index.ts';
import { Refusal } from '../../core/http/errors.ts';
import { links } from '../../core/data/links.ts';
import { forgetNotices, notify } from '../../core/live/notify.ts';
import type { User } from '../../core/data/users.ts';
import { meetDeleted, meetEvent } from '../hooks.ts';
import { changeMeet, forgetDue } from '../changes.ts';
import { matchesOf } from '../matches/stored.ts';
import { aboutMeet, cancelledMeetNotice } from '../notices.ts';
import { idsOf, peopleOf } from '../participants/people.ts';
import { MEET, meets, noteClubsOf, type Meet } from '../stored.ts';
import { publishMeet } from '../live.ts';

export function cancelMeet(meet: Meet, by: User): void {
  if (meet.status === MeetStatus.Cancelled) return;
  const cancelled = changeMeet(meet.id, { by: by.id }, (draft) => {
    draft.status = MeetStatus.Cancelled;
  });
  meetEvent.emit(cancelled, 'meet.cancelled', by);
  const coming = peopleOf(meet).filter(({ status }) => status !== MeetParticipantStatus.Declined);
  notify(idsOf(coming), cancelledMeetNotice, { ...aboutMeet(meet), by: by.name }, by.id);
}

/** A meet that has matches can't be deleted. */
export function deleteMeet(meet: Meet): void {
  if (matchesOf(meet.id).length) throw new Refusal(405, ErrorCode.ExistingMatches);
  publishMeet('delete_meet', meet, null);
  meetDeleted.emit(meet);
  forgetNotices(NotificationReferenceType.Meet, meet.id);
  forgetDue(meet.id);
  links.forgetObject(MEET, meet.id);
  noteClubsOf({ ...meet, groups: [] });
  meets.remove(meet.id);
}
