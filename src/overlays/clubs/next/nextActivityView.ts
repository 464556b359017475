/*
 * Turns a club activity into what its card shows: a chip for the state of the activity or the
 * user's part in it, and a line of text. The context picks the pair of functions, one pair for
 * meets and one for competitions. The chip functions return at their first match, so the order of
 * their checks decides which of several facts is shown, and null means no chip. The notes are
 * worked out independently of the chip.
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
import i18n from '~/common/i18n';
import { meetFormatName } from '~/components/clubs/activities/activityFacts';
import { type PillLook, pillLook } from '~/components/status/pillLook';
import { Colors } from '~/components/ui';

const { BLUE, DARKGRAY, GREEN, LIGHTGRAY, RED, YELLOW } = Colors;

/**
 * Partial, since a status may lack a chip; the lookup then gives undefined, which meetChip turns
 * into null.
 */
const BY_ANSWER: Partial<Record<MeetParticipantStatus, PillLook>> = {
  [MeetParticipantStatus.Hold]: pillLook('common:hold', DARKGRAY),
  [MeetParticipantStatus.Maybe]: pillLook('common:maybe', YELLOW),
  [MeetParticipantStatus.Approved]: pillLook('common:joining', GREEN),
  [MeetParticipantStatus.Waitlist]: pillLook('common:waitlisted', YELLOW),
  [MeetParticipantStatus.Requested]: pillLook('common:requested', BLUE),
  [MeetParticipantStatus.Invited]: pillLook('common:invited', YELLOW),
  [MeetParticipantStatus.Declined]: pillLook('common:cantGo', RED),
};

const BY_TEAM: Partial<Record<CompetitionTeamStatus, PillLook>> = {
  [CompetitionTeamStatus.Confirmed]: pillLook('common:confirmed', GREEN),
  [CompetitionTeamStatus.Pending]: pillLook('CompetitionTeamDetailOverlay:pending', YELLOW),
  [CompetitionTeamStatus.Withdrawn]: pillLook('CompetitionTeamDetailOverlay:withdrawn', LIGHTGRAY),
  [CompetitionTeamStatus.Forfeit]: pillLook('CompetitionTeamDetailOverlay:forfeited', LIGHTGRAY),
};

function meetChip({ status, user_participant: own }: ClubMeetActivityRecord): PillLook | null {
  // Comes first so that even the host of a cancelled meet sees that it is off.
  if (status === MeetStatus.Cancelled) return pillLook('common:cancelled', RED);
  if (!own) return null;
  // A role outranks the answer: a host whose status is Approved is shown as hosting, not as
  // joining. Somebody with several roles gets the first of them in this order.
  if (own.is_host) return pillLook('common:hosting', GREEN);
  if (own.is_coach) return pillLook('common:coaching', GREEN);
  if (own.is_referee) return pillLook('common:referee', GREEN);
  return BY_ANSWER[own.status] ?? null;
}

function competitionChip({
  status,
  user_participant: own,
  user_team: team,
}: ClubCompetitionActivityRecord): PillLook | null {
  // Cancelled and draft concern the competition itself, so they are shown whatever part the user
  // has in it.
  if (status === CompetitionStatus.Cancelled) return pillLook('common:cancelled', RED);
  if (status === CompetitionStatus.Draft) return pillLook('competitions:draft', LIGHTGRAY);
  if (own?.is_admin) return pillLook('common:hosting', GREEN);
  if (own?.is_referee) return pillLook('common:referee', GREEN);
  // A team ends the search even if its status has no entry in BY_TEAM. The result is then null,
  // and the user's own invitation or role isn't looked at.
  if (team) return BY_TEAM[team.status] ?? null;
  // Checked before the role, so an invited free agent is shown as invited.
  if (own?.status === CompetitionParticipantStatus.Invited) return pillLook('common:invited', YELLOW);
  if (own?.role === CompetitionParticipantRole.FreeAgent) return pillLook('common:free_agent', GREEN);
  // This also covers a missing own, because undefined isn't Spectator. After this line own is
  // certain to exist, so the next one needs no optional chaining.
  if (own?.role !== CompetitionParticipantRole.Spectator) return null;
  return own.status === CompetitionParticipantStatus.Requested
    ? pillLook('common:requested', YELLOW)
    : pillLook('CompetitionDetailParticipantsComponent:spectator', GREEN);
}

function meetNote(meet: ClubMeetActivityRecord): string {
  // Only managed meets show how many are going; the others show their format.
  if (meet.type !== MeetType.Managed) return meetFormatName(meet);
  const { joined, waitlisted, requested } = meet.participants_status_count;
  // The first part stays even at 0, while the other two vanish at 0. With 0 joined of 12, 0
  // waitlisted and 2 requested, the line has a part starting with 0/12 and one starting with 2.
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
  // Without a team of the user's own, only an open competition has something to say about
  // registration.
  if (status !== CompetitionStatus.Open) return '';
  return i18n.s(lock_registration ? 'competitions:registration_closed' : 'competitions:registration_open');
}

/** The chip and the second line of a card among the club's next activities. */
export const nextActivityView = (activity: ClubActivityRecord): { pill: PillLook | null; note: string } =>
  activity.context === 'meet'
    ? { pill: meetChip(activity), note: meetNote(activity) }
    : { pill: competitionChip(activity), note: competitionNote(activity) };
