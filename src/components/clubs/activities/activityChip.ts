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
import type { Standing } from '~/components/meets/standing';
import { Colors } from '~/components/ui';

/** Which list shows the card. Upcoming activities read in the present tense, and the user's own offer kudos. */
export type ActivitiesListContext =
  | 'group-upcoming-activity'
  | 'group-past-activity'
  | 'past-scheduled-meets'
  | 'user-past-activity';

const { DARKGRAY, GREEN, PURPLE, RED, YELLOW } = Colors;
const chip = (i18nKey: string, color: string): Standing => ({ i18nKey, color });
const full = chip('common:full', PURPLE);
const cancelled = chip('common:cancelled', RED);

const BY_ANSWER: Partial<Record<MeetParticipantStatus, Standing>> = {
  [MeetParticipantStatus.Hold]: chip('meets:hold', YELLOW),
  [MeetParticipantStatus.Waitlist]: chip('meets:waitlisted', YELLOW),
  [MeetParticipantStatus.Invited]: chip('common:invited', YELLOW),
  [MeetParticipantStatus.Requested]: chip('common:requested', YELLOW),
  [MeetParticipantStatus.Maybe]: chip('common:maybe.short', YELLOW),
};

const BY_TEAM: Partial<Record<CompetitionTeamStatus, Standing>> = {
  [CompetitionTeamStatus.Confirmed]: chip('common:confirmed', GREEN),
  [CompetitionTeamStatus.Pending]: chip('common:pending', YELLOW),
  [CompetitionTeamStatus.Withdrawn]: chip('common:withdrawn', DARKGRAY),
  [CompetitionTeamStatus.Forfeit]: chip('common:forfeited', RED),
};

function meetChip(meet: ClubMeetActivityRecord, isUpcoming: boolean): Standing | null {
  const own = meet.user_participant;
  const isFull =
    meet.type === MeetType.Managed && (meet.participants_status_count?.joined ?? 0) >= meet.num_players;
  if (meet.status === MeetStatus.Cancelled) return cancelled;
  if (!own) return isFull ? full : null;
  if (isUpcoming) {
    if (own.is_host) return isFull ? full : chip('common:hosting', GREEN);
    if (own.is_coach) return chip('common:coaching', GREEN);
  } else {
    if (meet.type === MeetType.Listing) return chip('meets:listed', GREEN);
    if (own.is_host) return chip('meets:hosted', GREEN);
    if (own.is_coach) return chip('meets:coached', GREEN);
  }
  if (own.is_referee) return chip('common:referee', GREEN);
  if (own.status === MeetParticipantStatus.Approved)
    return chip(isUpcoming ? 'common:joining' : 'common:joined', GREEN);
  if (own.status === MeetParticipantStatus.Invited && isFull) return full;
  return BY_ANSWER[own.status] ?? null;
}

function competitionChip(competition: ClubCompetitionActivityRecord, isUpcoming: boolean): Standing | null {
  const { user_participant: own, user_team: team } = competition;
  if (competition.status === CompetitionStatus.Cancelled) return cancelled;
  if (!own) return null;
  if (own.is_admin) return chip(isUpcoming ? 'common:hosting' : 'common:hosted', GREEN);
  if (own.is_referee) return chip('common:referee', GREEN);
  const ofTeam = team && BY_TEAM[team.status];
  if (ofTeam) return ofTeam;
  const isSpectator = own.role === CompetitionParticipantRole.Spectator;
  if (own.status === CompetitionParticipantStatus.Requested)
    return isSpectator ? chip('common:requested', YELLOW) : null;
  if (own.status !== CompetitionParticipantStatus.Approved) return null;
  if (isSpectator) return chip('common:spectator', GREEN);
  return own.role === CompetitionParticipantRole.FreeAgent ? chip('common:free_agent', GREEN) : null;
}

/** The signed-in user's part in an activity of a list. */
export function activityChip(activity: ClubActivityRecord, context: ActivitiesListContext): Standing | null {
  const isUpcoming = context === 'group-upcoming-activity';
  return activity.context === 'meet' ? meetChip(activity, isUpcoming) : competitionChip(activity, isUpcoming);
}
