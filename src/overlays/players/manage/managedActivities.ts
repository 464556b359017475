import {
  ActivityContext,
  MeetParticipantStatus,
  MeetParticipantTag,
  type UserActivityRecord,
} from 'contract';
import { Colors } from '~/common/colors';
import { Storage } from '~/common/storage';
import { getCurrentTimestamp, getMoment, type ZonedTime } from '~/common/time';
import { managedAnswers } from '~/components/status/meetAnswers';
import { type PillLook, pillLook } from '~/components/status/pillLook';

export type ActivityRow = { key: string; month: ZonedTime } | { key: string; activity: UserActivityRecord };

export const activityKey = ({ context, id }: UserActivityRecord) => `${context}.${id}`;

/** In the time zone of the activity's community. */
export const startOf = ({ start_datetime = 0, community_id = 0 }: UserActivityRecord) =>
  getMoment(start_datetime * 1000, Storage.communities.getById(community_id)?.timezone);

/** The server sorts by end, so a long competition may belong to a month that has already been listed. */
export function rowsByMonth(activities: readonly UserActivityRecord[]): ActivityRow[] {
  const months = new Map<string, ActivityRow[]>();
  for (const activity of activities) {
    const month = startOf(activity);
    const key = month.format('MM/YYYY');
    if (!months.has(key)) months.set(key, [{ key, month }]);
    months.get(key)!.push({ key: activityKey(activity), activity });
  }
  return [...months.values()].flat();
}

/** The managed user's own part in the activity, not the viewer's. */
export function participationOf(activity: UserActivityRecord): PillLook | null {
  const entry = activity.user_participant;
  if (!entry) return null;
  const meetEntry = activity.context === ActivityContext.Meet ? activity.user_participant : null;
  if (meetEntry?.tags.includes(MeetParticipantTag.NoShow)) return pillLook('meets:no_show', Colors.RED);
  const isPast = (activity.end_datetime ?? 0) < getCurrentTimestamp();
  if (meetEntry?.is_host) return pillLook(isPast ? 'common:hosted' : 'common:hosting', Colors.GREEN);
  if (entry.status === MeetParticipantStatus.Approved && isPast)
    return pillLook('common:joined', Colors.MEDIUMGREEN);
  return managedAnswers[entry.status];
}
