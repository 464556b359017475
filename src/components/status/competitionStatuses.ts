/** The words and colours for a user's part in a competition, in each place that shows them. Null shows nothing. */
import { CompetitionParticipantStatus, CompetitionTeamMemberStatus, CompetitionTeamStatus } from 'contract';
import { Colors } from '~/common/colors';
import { type PillLook, pillLook } from './pillLook';

type Teams = Readonly<Record<CompetitionTeamStatus, PillLook | null>>;

const { Confirmed, Forfeit, Pending, Withdrawn } = CompetitionTeamStatus;
const { BLUE, DARKGRAY, GREEN, LIGHTGRAY, ORANGE, RED, YELLOW } = Colors;

/** The status of the user's team on a compact card, outlined. */
export const compactTeams: Teams = {
  [Confirmed]: null,
  [Forfeit]: pillLook('CompetitionTeamDetailOverlay:forfeited', RED),
  [Pending]: pillLook('CompetitionTeamDetailOverlay:pending', ORANGE),
  [Withdrawn]: pillLook('CompetitionTeamDetailOverlay:withdrawn', RED),
};

/** … among a club's next activities. */
export const nextTeams: Teams = {
  [Confirmed]: pillLook('common:confirmed', GREEN),
  [Forfeit]: pillLook('CompetitionTeamDetailOverlay:forfeited', LIGHTGRAY),
  [Pending]: pillLook('CompetitionTeamDetailOverlay:pending', YELLOW),
  [Withdrawn]: pillLook('CompetitionTeamDetailOverlay:withdrawn', LIGHTGRAY),
};

/** … in a list of activities by day. */
export const listTeams: Teams = {
  [Confirmed]: pillLook('common:confirmed', GREEN),
  [Forfeit]: pillLook('common:forfeited', RED),
  [Pending]: pillLook('common:pending', YELLOW),
  [Withdrawn]: pillLook('common:withdrawn', DARKGRAY),
};

/** A team's invitation to the user, or the user's request to join it, on a compact card. */
export const compactMemberships: Readonly<Record<CompetitionTeamMemberStatus, PillLook | null>> = {
  [CompetitionTeamMemberStatus.Approved]: null,
  [CompetitionTeamMemberStatus.Declined]: pillLook('JoinCompetitionOverlay:declined', RED),
  [CompetitionTeamMemberStatus.Invited]: pillLook('common:invited', ORANGE),
  [CompetitionTeamMemberStatus.Requested]: pillLook('common:requested', ORANGE),
};

/** The user's own entry in a schedule, outlined. */
export const scheduleEntries: Readonly<Record<CompetitionParticipantStatus, PillLook>> = {
  [CompetitionParticipantStatus.Approved]: pillLook('common:joining', GREEN),
  [CompetitionParticipantStatus.Declined]: pillLook('common:cantGo', RED),
  [CompetitionParticipantStatus.Invited]: pillLook('common:invited', ORANGE),
  [CompetitionParticipantStatus.Requested]: pillLook('meets:requested', BLUE),
};
