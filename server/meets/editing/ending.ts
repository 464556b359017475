import {
  ErrorCode,
  MeetParticipantStatus,
  MeetStatus,
  NotificationReferenceType,
  type Id,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { Refusal } from '../../core/http/errors.ts';
import { links } from '../../core/data/links.ts';
import { forgetNotices, notify } from '../../core/live/notify.ts';
import type { User } from '../../core/data/users.ts';
import { hasPayments, meetDeleted, meetEvent } from '../hooks.ts';
import { changeMeet, forgetDue } from '../changes.ts';
import { matchesOf } from '../matches/stored.ts';
import { aboutMeet, cancelledMeetNotice } from '../notices.ts';
import { idsOf, peopleOf } from '../participants/people.ts';
import { MEET, meets, noteClubsOf, type Meet } from '../stored.ts';
import { publishMeet } from '../live.ts';

/** Everybody but those who can't go. */
const planningToCome = (meet: Meet): Id[] =>
  idsOf(peopleOf(meet).filter(({ status }) => status !== MeetParticipantStatus.Declined));

export function cancelMeet(meet: Meet, by: User): void {
  if (meet.status === MeetStatus.Cancelled) return;
  const cancelled = changeMeet(meet.id, { by: by.id }, (draft) => {
    draft.status = MeetStatus.Cancelled;
  });
  meetEvent.emit(cancelled, 'meet.cancelled', by);
  notify(planningToCome(meet), cancelledMeetNotice, { ...aboutMeet(meet), by: by.name }, by.id);
}

/** A meet that has matches or recorded payments can't be deleted. */
export function deleteMeet(meet: Meet): void {
  if (matchesOf(meet.id).length) throw new Refusal(405, ErrorCode.ExistingMatches);
  if (hasPayments(meet.id)) throw new Refusal(405, ErrorCode.ExistingPayments);
  publishMeet('delete_meet', meet, null);
  meetDeleted.emit(meet);
  // Some may not have read yet that it was canceled.
  const informed = meet.start_datetime > clock.now() ? planningToCome(meet) : [];
  forgetNotices(NotificationReferenceType.Meet, meet.id, new Set(informed));
  forgetDue(meet.id);
  links.forgetObject(MEET, meet.id);
  noteClubsOf({ ...meet, groups: [] });
  meets.remove(meet.id);
}
