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
import i18n from '~/common/i18n';
import { meetFormatName } from '~/components/clubs/activities/activityFacts';
import { type Standing, standing } from '~/components/meets/standing';
import { Colors } from '~/components/ui';

const { BLUE, DARKGRAY, GREEN, LIGHTGRAY, RED, YELLOW } = Colors;

const BY_ANSWER: Partial<Record<MeetParticipantStatus, Standing>> = {
  [MeetParticipantStatus.Hold]: standing('common:hold', DARKGRAY),
  [MeetParticipantStatus.Maybe]: standing('common:maybe', YELLOW),
  [MeetParticipantStatus.Approved]: standing('common:joining', GREEN),
  [MeetParticipantStatus.Waitlist]: standing('common:waitlisted', YELLOW),
  [MeetParticipantStatus.Requested]: standing('common:requested', BLUE),
  [MeetParticipantStatus.Invited]: standing('common:invited', YELLOW),
  [MeetParticipantStatus.Declined]: standing('common:cantGo', RED),
};

const BY_TEAM: Partial<Record<CompetitionTeamStatus, Standing>> = {
  [CompetitionTeamStatus.Confirmed]: standing('common:confirmed', GREEN),
  [CompetitionTeamStatus.Pending]: standing('CompetitionTeamDetailOverlay:pending', YELLOW),
  [CompetitionTeamStatus.Withdrawn]: standing('CompetitionTeamDetailOverlay:withdrawn', LIGHTGRAY),
  [CompetitionTeamStatus.Forfeit]: standing('CompetitionTeamDetailOverlay:forfeited', LIGHTGRAY),
};

function meetChip({ status, user_participant: own }: ClubMeetActivityRecord): Standing | null {
  if (status === MeetStatus.Cancelled) return standing('common:cancelled', RED);
  if (!own) return null;
  if (own.is_host) return standing('common:hosting', GREEN);
  if (own.is_coach) return standing('common:coaching', GREEN);
  if (own.is_referee) return standing('common:referee', GREEN);
  return BY_ANSWER[own.status] ?? null;
}

function competitionChip({
  status,
  user_participant: own,
  user_team: team,
}: ClubCompetitionActivityRecord): Standing | null {
  if (status === CompetitionStatus.Cancelled) return standing('common:cancelled', RED);
  if (status === CompetitionStatus.Draft) return standing('competitions:draft', LIGHTGRAY);
  if (own?.is_admin) return standing('common:hosting', GREEN);
  if (own?.is_referee) return standing('common:referee', GREEN);
  if (team) return BY_TEAM[team.status] ?? null;
  if (own?.status === CompetitionParticipantStatus.Invited) return standing('common:invited', YELLOW);
  if (own?.role === CompetitionParticipantRole.FreeAgent) return standing('common:free_agent', GREEN);
  if (own?.role !== CompetitionParticipantRole.Spectator) return null;
  return own.status === CompetitionParticipantStatus.Requested
    ? standing('common:requested', YELLOW)
    : standing('CompetitionDetailParticipantsComponent:spectator', GREEN);
}

function meetNote(meet: ClubMeetActivityRecord): string {
  if (meet.type !== MeetType.Managed) return meetFormatName(meet);
  const { joined, waitlisted, requested } = meet.participants_status_count;
  return [
    `${joined}/${meet.num_players} ${i18n.s('meets:going').toLowerCase()}`,
    waitlisted && `${waitlisted} ${i18n.s('meets:waitlisted').toLowerCase()}`,
    requested && `${requested} ${i18n.s('meets:requested').toLowerCase()}`,
  ]
    .filter(Boolean)
    .join(' · ');
}

function competitionNote({ user_team, status, lock_registration }: ClubCompetitionActivityRecord): string {
  if (user_team) return user_team.name ?? '';
  if (status !== CompetitionStatus.Open) return '';
  return i18n.s(lock_registration ? 'competitions:registration_closed' : 'competitions:registration_open');
}

/** The chip and the second line of a card among the club's next activities. */
export const nextActivityView = (activity: ClubActivityRecord): { standing: Standing | null; note: string } =>
  activity.context === 'meet'
    ? { standing: meetChip(activity), note: meetNote(activity) }
    : { standing: competitionChip(activity), note: competitionNote(activity) };
