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
import type { Standing } from '~/components/meets/standing';
import { Colors } from '~/components/ui';

const { BLUE, DARKGRAY, GREEN, LIGHTGRAY, RED, YELLOW } = Colors;
const chip = (i18nKey: string, color: string): Standing => ({ i18nKey, color });

const BY_ANSWER: Partial<Record<MeetParticipantStatus, Standing>> = {
  [MeetParticipantStatus.Hold]: chip('common:hold', DARKGRAY),
  [MeetParticipantStatus.Maybe]: chip('common:maybe', YELLOW),
  [MeetParticipantStatus.Approved]: chip('common:joining', GREEN),
  [MeetParticipantStatus.Waitlist]: chip('common:waitlisted', YELLOW),
  [MeetParticipantStatus.Requested]: chip('common:requested', BLUE),
  [MeetParticipantStatus.Invited]: chip('common:invited', YELLOW),
  [MeetParticipantStatus.Declined]: chip('common:cantGo', RED),
};

const BY_TEAM: Partial<Record<CompetitionTeamStatus, Standing>> = {
  [CompetitionTeamStatus.Confirmed]: chip('common:confirmed', GREEN),
  [CompetitionTeamStatus.Pending]: chip('CompetitionTeamDetailOverlay:pending', YELLOW),
  [CompetitionTeamStatus.Withdrawn]: chip('CompetitionTeamDetailOverlay:withdrawn', LIGHTGRAY),
  [CompetitionTeamStatus.Forfeit]: chip('CompetitionTeamDetailOverlay:forfeited', LIGHTGRAY),
};

function meetChip({ status, user_participant: own }: ClubMeetActivityRecord): Standing | null {
  if (status === MeetStatus.Cancelled) return chip('common:cancelled', RED);
  if (!own) return null;
  if (own.is_host) return chip('common:hosting', GREEN);
  if (own.is_coach) return chip('common:coaching', GREEN);
  if (own.is_referee) return chip('common:referee', GREEN);
  return BY_ANSWER[own.status] ?? null;
}

function competitionChip({
  status,
  user_participant: own,
  user_team: team,
}: ClubCompetitionActivityRecord): Standing | null {
  if (status === CompetitionStatus.Cancelled) return chip('common:cancelled', RED);
  if (status === CompetitionStatus.Draft) return chip('competitions:draft', LIGHTGRAY);
  if (own?.is_admin) return chip('common:hosting', GREEN);
  if (own?.is_referee) return chip('common:referee', GREEN);
  if (team) return BY_TEAM[team.status] ?? null;
  if (own?.status === CompetitionParticipantStatus.Invited) return chip('common:invited', YELLOW);
  if (own?.role === CompetitionParticipantRole.FreeAgent) return chip('common:free_agent', GREEN);
  if (own?.role !== CompetitionParticipantRole.Spectator) return null;
  return own.status === CompetitionParticipantStatus.Requested
    ? chip('common:requested', YELLOW)
    : chip('CompetitionDetailParticipantsComponent:spectator', GREEN);
}

function meetNote(meet: ClubMeetActivityRecord): string {
  if (meet.type !== MeetType.Managed) return meetFormatName(meet);
  const { joined, waitlisted, requested } = meet.participants_status_count;
  return [
    `${joined}/${meet.num_players} ${i18n.s('meets:going')}`,
    waitlisted && `${waitlisted} ${i18n.s('meets:waitlisted')}`,
    requested && `${requested} ${i18n.s('meets:requested')}`,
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
