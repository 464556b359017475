import {
  type ClubActivityRecord,
  type ClubCompetitionActivityRecord,
  type ClubMeetActivityRecord,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  MeetParticipantStatus,
  MeetStatus,
  MeetType,
} from 'contract';
import { Colors } from '~/common/colors';
import type { ActivitiesListContext } from '../clubs/activities/activityFacts';
import { listTeams, nextTeams } from './competitionStatuses';
import { listAnswers, nextAnswers } from './meetAnswers';
import { type PillLook, pillLook } from './pillLook';

/** A list of activities by day, or the short one of a club's next activities. */
type Place = ActivitiesListContext | 'next';

const { GREEN, LIGHTGRAY, PURPLE, RED, YELLOW } = Colors;
const full = pillLook('common:full', PURPLE);
const cancelled = pillLook('common:cancelled', RED);

const isPast = (place: Place) => place !== 'next' && place !== 'group-upcoming-activity';

function meetPill(meet: ClubMeetActivityRecord, place: Place): PillLook | null {
  const { status, type, user_participant: own } = meet;
  // The next activities show the number of players beside the pill.
  const isFull =
    place !== 'next' &&
    type === MeetType.Managed &&
    (meet.participants_status_count?.joined ?? 0) >= meet.num_players;
  if (status === MeetStatus.Cancelled) return cancelled;
  if (!own) return isFull ? full : null;
  if (isPast(place)) {
    if (type === MeetType.Listing) return pillLook('meets:listing', GREEN);
    if (own.is_host) return pillLook('meets:hosted', GREEN);
    if (own.is_coach) return pillLook('meets:coached', GREEN);
  }
  if (own.is_host) return isFull ? full : pillLook('common:hosting', GREEN);
  if (own.is_coach) return pillLook('common:coaching', GREEN);
  if (own.is_referee) return pillLook('common:referee', GREEN);
  if (own.status === MeetParticipantStatus.Approved && isPast(place)) return pillLook('common:joined', GREEN);
  if (own.status === MeetParticipantStatus.Invited && isFull) return full;
  return (place === 'next' ? nextAnswers : listAnswers)[own.status] ?? null;
}

function competitionPill(competition: ClubCompetitionActivityRecord, place: Place): PillLook | null {
  const { status, user_participant: own, user_team: team } = competition;
  const isNext = place === 'next';
  if (status === CompetitionStatus.Cancelled) return cancelled;
  if (status === CompetitionStatus.Draft && isNext) return pillLook('competitions:draft', LIGHTGRAY);
  if (!own) return null;
  if (own.is_admin) return pillLook(isPast(place) ? 'common:hosted' : 'common:hosting', GREEN);
  if (own.is_referee) return pillLook('common:referee', GREEN);
  if (team) return (isNext ? nextTeams : listTeams)[team.status] ?? null;

  const { Approved, Invited, Requested } = CompetitionParticipantStatus;
  const { FreeAgent, Spectator } = CompetitionParticipantRole;
  if (own.status === Invited) return isNext ? pillLook('common:invited', YELLOW) : null;
  if (own.role === Spectator && own.status === Requested) return pillLook('common:requested', YELLOW);
  if (own.status !== Approved && !isNext) return null;
  if (own.role === Spectator) return pillLook('common:spectator', GREEN);
  return own.role === FreeAgent ? pillLook('common:free_agent', GREEN) : null;
}

/** The signed-in user's status in a listed activity. The first matching rule wins. */
export const activityPill = (activity: ClubActivityRecord, place: Place): PillLook | null =>
  activity.context === 'meet' ? meetPill(activity, place) : competitionPill(activity, place);
