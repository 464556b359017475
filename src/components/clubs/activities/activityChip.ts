import {
  type ClubActivityRecord,
  type ClubCompetitionActivityRecord,
  type ClubMeetActivityRecord,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamStatus,
  MeetParticipantStatus,
  MeetStatus,
  MeetType,
} from 'contract';
import { type Standing, standing } from '~/components/meets/standing';
import { Colors } from '~/components/ui';

/** Which list shows the card. Upcoming activities read in the present tense, and the user's own offer kudos. */
export type ActivitiesListContext =
  | 'group-upcoming-activity'
  | 'group-past-activity'
  | 'past-scheduled-meets'
  | 'user-past-activity';

const { DARKGRAY, GREEN, PURPLE, RED, YELLOW } = Colors;
const full = standing('common:full', PURPLE);
const cancelled = standing('common:cancelled', RED);

const BY_ANSWER: Partial<Record<MeetParticipantStatus, Standing>> = {
  [MeetParticipantStatus.Hold]: standing('meets:hold', YELLOW),
  [MeetParticipantStatus.Waitlist]: standing('meets:waitlisted', YELLOW),
  [MeetParticipantStatus.Invited]: standing('common:invited', YELLOW),
  [MeetParticipantStatus.Requested]: standing('common:requested', YELLOW),
  [MeetParticipantStatus.Maybe]: standing('common:maybe.short', YELLOW),
};

const BY_TEAM: Partial<Record<CompetitionTeamStatus, Standing>> = {
  [CompetitionTeamStatus.Confirmed]: standing('common:confirmed', GREEN),
  [CompetitionTeamStatus.Pending]: standing('common:pending', YELLOW),
  [CompetitionTeamStatus.Withdrawn]: standing('common:withdrawn', DARKGRAY),
  [CompetitionTeamStatus.Forfeit]: standing('common:forfeited', RED),
};

function meetChip(meet: ClubMeetActivityRecord, isUpcoming: boolean): Standing | null {
  const own = meet.user_participant;
  const isFull =
    meet.type === MeetType.Managed && (meet.participants_status_count?.joined ?? 0) >= meet.num_players;
  if (meet.status === MeetStatus.Cancelled) return cancelled;
  if (!own) return isFull ? full : null;
  if (isUpcoming) {
    if (own.is_host) return isFull ? full : standing('common:hosting', GREEN);
    if (own.is_coach) return standing('common:coaching', GREEN);
  } else {
    if (meet.type === MeetType.Listing) return standing('meets:listed', GREEN);
    if (own.is_host) return standing('meets:hosted', GREEN);
    if (own.is_coach) return standing('meets:coached', GREEN);
  }
  if (own.is_referee) return standing('common:referee', GREEN);
  if (own.status === MeetParticipantStatus.Approved)
    return standing(isUpcoming ? 'common:joining' : 'common:joined', GREEN);
  if (own.status === MeetParticipantStatus.Invited && isFull) return full;
  return BY_ANSWER[own.status] ?? null;
}

function competitionChip(competition: ClubCompetitionActivityRecord, isUpcoming: boolean): Standing | null {
  const { user_participant: own, user_team: team } = competition;
  if (competition.status === CompetitionStatus.Cancelled) return cancelled;
  if (!own) return null;
  if (own.is_admin) return standing(isUpcoming ? 'common:hosting' : 'common:hosted', GREEN);
  if (own.is_referee) return standing('common:referee', GREEN);
  const ofTeam = team && BY_TEAM[team.status];
  if (ofTeam) return ofTeam;
  const isSpectator = own.role === CompetitionParticipantRole.Spectator;
  if (own.status === CompetitionParticipantStatus.Requested)
    return isSpectator ? standing('common:requested', YELLOW) : null;
  if (own.status !== CompetitionParticipantStatus.Approved) return null;
  if (isSpectator) return standing('common:spectator', GREEN);
  return own.role === CompetitionParticipantRole.FreeAgent ? standing('common:free_agent', GREEN) : null;
}

/** The chip for the signed-in user's status in a listed activity. */
export function activityChip(activity: ClubActivityRecord, context: ActivitiesListContext): Standing | null {
  const isUpcoming = context === 'group-upcoming-activity';
  return activity.context === 'meet' ? meetChip(activity, isUpcoming) : competitionChip(activity, isUpcoming);
}
