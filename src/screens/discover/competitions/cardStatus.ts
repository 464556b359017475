/*
 * Decides what a competition card says about the user and about the competition's progress.
 * userStatus picks one relation, such as draft, host, team or invitation, as a tone and a text
 * key, and cardStatus turns the tone into colors. cardHeadline works separately, from the
 * competition's status and the time left before registration. In both, the order of the checks is
 * the priority, so moving one changes what a card shows.
 */
import {
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamMemberStatus,
  CompetitionTeamStatus,
} from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { opensInText } from '~/components/competitions/status';
import type { Competition } from '~/stores/competitions';

/**
 * The out tone pairs a red header with the same gray strip that none has, so those two differ by
 * header alone.
 */
const TONES = {
  none: { header: Colors.WHITEGRAY, strip: Colors.LIGHTGRAY },
  draft: { header: Colors.PALEBLUE, strip: Colors.BLUE },
  approved: { header: Colors.PALEGREEN, strip: Colors.GREEN },
  waiting: { header: Colors.PALEYELLOW, strip: Colors.YELLOW },
  out: { header: Colors.LIGHTRED, strip: Colors.LIGHTGRAY },
};

type Status = readonly [tone: keyof typeof TONES, i18nKey: string];

const INVITED: Status = ['waiting', 'meets:invited'];
const REQUESTED: Status = ['waiting', 'meets:requested'];

/**
 * The Record type makes the compiler demand an entry for a newly added team status.
 */
const BY_TEAM: Record<CompetitionTeamStatus, Status> = {
  [CompetitionTeamStatus.Confirmed]: ['approved', 'meets:confirmed'],
  [CompetitionTeamStatus.Pending]: ['waiting', 'CompetitionTeamDetailOverlay:pending'],
  [CompetitionTeamStatus.Withdrawn]: ['out', 'CompetitionTeamDetailOverlay:withdrawn'],
  [CompetitionTeamStatus.Forfeit]: ['out', 'CompetitionTeamDetailOverlay:forfeited'],
};

/**
 * The first match wins: a draft comes before hosting, hosting before refereeing, and these before
 * the user's team. Null means that the user has no relation worth showing.
 */
function userStatus({
  status,
  teamMembers,
  userParticipant: own,
  userTeam: team,
}: Competition): Status | null {
  if (status === CompetitionStatus.Draft) return ['draft', 'competitions:draft'];
  if (own?.isAdmin) return ['approved', 'meets:hosting'];
  if (own?.isReferee) return ['approved', 'common:referee'];
  // A team outranks the participant's own status, so an invited player whose team is pending sees
  // the team's pending text and not the invitation.
  if (team) return BY_TEAM[team.status];
  if (!own) return null;
  if (own.status === CompetitionParticipantStatus.Invited) return INVITED;
  if (own.role === CompetitionParticipantRole.FreeAgent)
    return ['approved', 'CompetitionDetailParticipantsComponent:free_agent'];
  if (own.role === CompetitionParticipantRole.Spectator)
    return own.status === CompetitionParticipantStatus.Requested
      ? REQUESTED
      : ['approved', 'CompetitionDetailParticipantsComponent:spectator'];
  // The user may have several memberships here. One request among them outranks an invitation,
  // whatever their order in the array.
  const memberships = teamMembers.filter((member) => member.competitionParticipantId === own.id);
  if (memberships.some((member) => member.status === CompetitionTeamMemberStatus.Requested)) return REQUESTED;
  return memberships.some((member) => member.status === CompetitionTeamMemberStatus.Invited) ? INVITED : null;
}

/** The colors of the large card and the text of its strip, by the user's relation to the competition. */
export function cardStatus(competition: Competition): { header: string; strip: string; i18nKey?: string } {
  // A null status becomes an empty array, so the tone falls back to none and the key stays
  // undefined.
  const [tone = 'none', i18nKey] = userStatus(competition) ?? [];
  // A cancellation replaces the tone but keeps the key: a confirmed team still reads as confirmed,
  // on the gray strip.
  return { ...TONES[competition.status === CompetitionStatus.Cancelled ? 'out' : tone], i18nKey };
}

/** The countdown to registration, or else how far the competition has come. `now` is in Unix seconds. */
export function cardHeadline(
  { lockRegistration, registrationStart, status }: Competition,
  now: number,
): { text: string; color: string } | null {
  if (status === CompetitionStatus.Cancelled) return { text: i18n.s('meets:cancelled'), color: Colors.RED };
  // Without a registrationStart the result is far below zero, so registration counts as begun.
  const left = (registrationStart ?? 0) - now;
  // From exactly 3600 seconds upward the countdown is shown. This comes before the status checks,
  // so a draft gets it too.
  if (left >= 3600) return { text: opensInText(left), color: Colors.BLACK };
  if (status === CompetitionStatus.Started)
    return { text: i18n.s('HomeScreen:home_section_happening_meets_title'), color: Colors.RED };
  if (status !== CompetitionStatus.Open) return null;
  // Between 1 and 3599 seconds remain here; at 0 registration has begun, and lockRegistration
  // decides between closed and open.
  if (left > 0)
    return { text: i18n.s('CompetitionDetailOverlay:registration_is_opening_soon'), color: Colors.BLACK };
  return lockRegistration
    ? { text: i18n.s('CompetitionDetailOverlay:registration_is_closed'), color: Colors.RED }
    : { text: i18n.s('CompetitionCard:opening_for_registration'), color: Colors.BLUE };
}
