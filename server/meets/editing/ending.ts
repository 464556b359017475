import {
  ErrorCode,
  MeetParticipantStatus,
  MeetParticipantTag,
  MeetStatus,
  NotificationReferenceType,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { Refusal } from '../../core/http/errors.ts';
import { links } from '../../core/data/links.ts';
import { forgetNotices } from '../../core/live/notify.ts';
import type { User } from '../../core/data/users.ts';
import { changeMeet, forgetDue } from '../changes.ts';
import { hasPayments, meetDeleted, meetEvent } from '../hooks.ts';
import { publishMeet } from '../live.ts';
import { matchesOf } from '../matches/stored.ts';
import { cancelledMeetNotice } from '../notifications/notices.ts';
import { notifyParticipants, planningToCome } from '../notifications/plans.ts';
import { idsOf, peopleOf } from '../people.ts';
import { MEET, meets, indexClubsOf, type Meet } from '../stored.ts';

const { Declined } = MeetParticipantStatus;

/** The caller notifies the participants. */
export function markCancelled(meet: Meet, by: User): void {
  const cancelled = changeMeet(meet.id, { by: by.id }, (draft) => {
    draft.status = MeetStatus.Cancelled;
  });
  meetEvent.emit(cancelled, 'meet.cancelled', by);
}

export function cancelMeet(meet: Meet, by: User): void {
  if (meet.status === MeetStatus.Cancelled) return;
  markCancelled(meet, by);
  notifyParticipants(meet, planningToCome(meet), cancelledMeetNotice, {}, by.id);
}

/** A meet that has matches or recorded payments can't be deleted. */
export function deleteMeet(meet: Meet, by: User): void {
  if (matchesOf(meet.id).length) throw new Refusal(405, ErrorCode.ExistingMatches);
  const isPaid = meet.participants.some(({ tags }) => tags.includes(MeetParticipantTag.Paid));
  if (isPaid || hasPayments(meet.id)) throw new Refusal(405, ErrorCode.ExistingPayments);
  publishMeet('delete_meet', meet);
  meetDeleted.emit(meet);
  // Some may not have read yet that it was canceled, or that a host has taken them off. Whoever deletes it would only keep
  // who had joined, as if they were in the meet that takes its place.
  const isOff = meet.status === MeetStatus.Cancelled && meet.start_datetime > clock.now();
  const others = peopleOf(meet).filter((entry) => entry.status !== Declined && entry.reference_id !== by.id);
  const informed = isOff ? idsOf(others) : [];
  forgetNotices(NotificationReferenceType.Meet, meet.id, new Set(informed));
  forgetDue(meet.id);
  links.forgetObject(MEET, meet.id);
  indexClubsOf({ ...meet, groups: [] });
  meets.remove(meet.id);
}
