import { type ClubActivityRecord, type ClubMeetActivityRecord, isKudosTimeOver } from 'contract';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { getCurrentTimestamp, getMoment } from '~/common/time';

export interface ActivityDay {
  /** "YYYY-MM-DD" */
  day: string;
  data: readonly ClubActivityRecord[];
}

/** Which list shows the card. Upcoming activities read in the present tense, and the user's own offer kudos. */
export type ActivitiesListContext =
  | 'group-upcoming-activity'
  | 'group-past-activity'
  | 'past-scheduled-meets'
  | 'user-past-activity';

export const activityKey = ({ context, id }: ClubActivityRecord) => `${context}:${id}`;

export const activityUri = ({ context, id }: ClubActivityRecord) =>
  context === 'meet' ? `/overlays/meet-detail/${id}` : `/overlays/competitions/competition-detail/${id}`;

/** The start in the time zone of the activity's community. */
export const activityStart = ({ start_datetime, community_id }: ClubActivityRecord) =>
  getMoment(start_datetime * 1000, Storage.communities.getById(community_id)?.timezone);

/** Groups by the calendar day of the start. Activities keep their order within a day. */
export function activitiesByDay(
  activities: readonly ClubActivityRecord[],
  order: 'earliest' | 'latest',
): ActivityDay[] {
  const days = new Map<string, ClubActivityRecord[]>();
  for (const activity of activities) {
    const day = activityStart(activity).format('YYYY-MM-DD');
    days.set(day, [...(days.get(day) ?? []), activity]);
  }
  const direction = order === 'earliest' ? 1 : -1;
  return Array.from(days, ([day, data]) => ({ day, data })).toSorted((a, b) =>
    a.day < b.day ? -direction : direction,
  );
}

export function meetFormatName({ sport_id, sport_format_id }: ClubMeetActivityRecord): string {
  const sport = Storage.sports.getSportById(sport_id);
  const format = sport?.formats.find(({ id }) => id === sport_format_id);
  return sport && format ? i18n.s(`sports:${sport.key}.formats.${format.key}`) : '';
}

/** "9 joining • 2 waitlisted", without the counts that are zero. */
export function participantSummary(meet: ClubMeetActivityRecord, isUpcoming: boolean): string {
  const { joined = 0, waitlisted = 0, no_show = 0, requested = 0 } = meet.participants_status_count ?? {};
  const counted = (count: number, key: string) => count > 0 && `${count} ${i18n.s(key).toLowerCase()}`;
  return [
    counted(joined, isUpcoming ? 'common:joining' : 'common:joined'),
    counted(waitlisted, 'meets:waitlisted'),
    no_show > 0 && i18n.s('meets:num_no_shows', { num: no_show }),
    counted(requested, 'common:requested'),
  ]
    .filter(Boolean)
    .join(' • ');
}

/** Also true once the time for giving kudos is over. */
export const hasGivenKudos = (meet: ClubMeetActivityRecord): boolean =>
  meet.has_given_kudos || isKudosTimeOver(meet.start_datetime + meet.duration, getCurrentTimestamp());
