/*
 * Turns the user's relation to an activity into at most one label and color. Meets and
 * competitions have separate rules, each a chain of early returns in which the first match wins,
 * so the order of the checks is the order of precedence. Cancellation comes first in both, then
 * the user's role, then the status of their answer or team. Null means that no chip is shown.
 */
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
import { type PillLook, pillLook } from '~/components/status/pillLook';
import { Colors } from '~/components/ui';

/** Which list shows the card. Upcoming activities read in the present tense, and the user's own offer kudos. */
export type ActivitiesListContext =
  | 'group-upcoming-activity'
  | 'group-past-activity'
  | 'past-scheduled-meets'
  | 'user-past-activity';

const { DARKGRAY, GREEN, PURPLE, RED, YELLOW } = Colors;
const full = pillLook('common:full', PURPLE);
const cancelled = pillLook('common:cancelled', RED);

/**
 * Approved is absent because its wording depends on the tense and is settled before this lookup.
 * An answer without an entry gives no chip.
 */
const BY_ANSWER: Partial<Record<MeetParticipantStatus, PillLook>> = {
  [MeetParticipantStatus.Hold]: pillLook('meets:hold', YELLOW),
  [MeetParticipantStatus.Waitlist]: pillLook('meets:waitlisted', YELLOW),
  [MeetParticipantStatus.Invited]: pillLook('common:invited', YELLOW),
  [MeetParticipantStatus.Requested]: pillLook('common:requested', YELLOW),
  [MeetParticipantStatus.Maybe]: pillLook('common:maybe.short', YELLOW),
};

const BY_TEAM: Partial<Record<CompetitionTeamStatus, PillLook>> = {
  [CompetitionTeamStatus.Confirmed]: pillLook('common:confirmed', GREEN),
  [CompetitionTeamStatus.Pending]: pillLook('common:pending', YELLOW),
  [CompetitionTeamStatus.Withdrawn]: pillLook('common:withdrawn', DARKGRAY),
  [CompetitionTeamStatus.Forfeit]: pillLook('common:forfeited', RED),
};

function meetChip(meet: ClubMeetActivityRecord, isUpcoming: boolean): PillLook | null {
  const own = meet.user_participant;
  // Only managed meets can be full. Missing counts are taken as zero, so with 8 places a meet is
  // full from 8 joined upwards.
  const isFull =
    meet.type === MeetType.Managed && (meet.participants_status_count?.joined ?? 0) >= meet.num_players;
  if (meet.status === MeetStatus.Cancelled) return cancelled;
  // Somebody without a participant record can only see that the meet is full, in past lists too.
  if (!own) return isFull ? full : null;
  if (isUpcoming) {
    // A full meet hides the hosting chip while it is upcoming; a past one still says hosted.
    if (own.is_host) return isFull ? full : pillLook('common:hosting', GREEN);
    if (own.is_coach) return pillLook('common:coaching', GREEN);
  } else {
    // Precedes the role checks, so a past listing reads the same for a host, a coach or a player.
    if (meet.type === MeetType.Listing) return pillLook('meets:listed', GREEN);
    if (own.is_host) return pillLook('meets:hosted', GREEN);
    if (own.is_coach) return pillLook('meets:coached', GREEN);
  }
  if (own.is_referee) return pillLook('common:referee', GREEN);
  if (own.status === MeetParticipantStatus.Approved)
    return pillLook(isUpcoming ? 'common:joining' : 'common:joined', GREEN);
  // Must precede the lookup, which would otherwise show the invitation although no place is left.
  if (own.status === MeetParticipantStatus.Invited && isFull) return full;
  return BY_ANSWER[own.status] ?? null;
}

function competitionChip(competition: ClubCompetitionActivityRecord, isUpcoming: boolean): PillLook | null {
  const { user_participant: own, user_team: team } = competition;
  if (competition.status === CompetitionStatus.Cancelled) return cancelled;
  // Without a participant record the team's status isn't looked at either.
  if (!own) return null;
  if (own.is_admin) return pillLook(isUpcoming ? 'common:hosting' : 'common:hosted', GREEN);
  if (own.is_referee) return pillLook('common:referee', GREEN);
  const ofTeam = team && BY_TEAM[team.status];
  // A team status with an entry outranks the user's own. Without a team or an entry, the
  // participant's status decides.
  if (ofTeam) return ofTeam;
  const isSpectator = own.role === CompetitionParticipantRole.Spectator;
  // Only a spectator's request is shown; for any other role it gives no chip.
  if (own.status === CompetitionParticipantStatus.Requested)
    return isSpectator ? pillLook('common:requested', YELLOW) : null;
  if (own.status !== CompetitionParticipantStatus.Approved) return null;
  if (isSpectator) return pillLook('common:spectator', GREEN);
  // Approved participants in the remaining roles get no chip here, as theirs would come from the
  // team.
  return own.role === CompetitionParticipantRole.FreeAgent ? pillLook('common:free_agent', GREEN) : null;
}

/** The chip for the signed-in user's status in a listed activity. */
export function activityChip(activity: ClubActivityRecord, context: ActivitiesListContext): PillLook | null {
  // The three other contexts all count as past.
  const isUpcoming = context === 'group-upcoming-activity';
  return activity.context === 'meet' ? meetChip(activity, isUpcoming) : competitionChip(activity, isUpcoming);
}
