/*
 * Words a line about a club activity: numbers or the format for a meet, the user's team or the
 * state of registration for a competition. An empty string means there is nothing to say.
 */
import {
  type ClubActivityRecord,
  type ClubCompetitionActivityRecord,
  type ClubMeetActivityRecord,
  CompetitionStatus,
  MeetType,
} from 'contract';
import i18n from '~/common/i18n';
import { meetFormatName } from '~/components/clubs/activities/activityFacts';

function meetNote(meet: ClubMeetActivityRecord): string {
  if (meet.type !== MeetType.Managed) return meetFormatName(meet);
  const { joined, waitlisted, requested } = meet.participants_status_count;
  // A count of 0 is falsy and is filtered out. With 3 joined of 8, 1 waitlisted and 0 requested,
  // two parts remain, starting with 3/8 and 1.
  return [
    `${joined}/${meet.num_players} ${i18n.s('meets:going').toLowerCase()}`,
    waitlisted && `${waitlisted} ${i18n.s('meets:waitlisted').toLowerCase()}`,
    requested && `${requested} ${i18n.s('meets:requested').toLowerCase()}`,
  ]
    .filter(Boolean)
    .join(' · ');
}

function competitionNote({ user_team, status, lock_registration }: ClubCompetitionActivityRecord): string {
  // A team without a name leaves the line empty; registration no longer matters to its members.
  if (user_team) return user_team.name ?? '';
  if (status !== CompetitionStatus.Open) return '';
  return i18n.s(lock_registration ? 'competitions:registration_closed' : 'competitions:registration_open');
}

/** The second line of a card among the club's next activities. */
export const activityNote = (activity: ClubActivityRecord): string =>
  activity.context === 'meet' ? meetNote(activity) : competitionNote(activity);
