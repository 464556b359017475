import {
  CompetitionMatchStatus,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamMemberStatus,
  CompetitionTeamStatus,
} from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import type { Competition } from '~/stores/competitions';
import { type PillLook, pillLook } from '../status/pillLook';

const byTeam: Partial<Record<CompetitionTeamStatus, PillLook>> = {
  [CompetitionTeamStatus.Pending]: pillLook('CompetitionTeamDetailOverlay:pending', Colors.ORANGE),
  [CompetitionTeamStatus.Withdrawn]: pillLook('CompetitionTeamDetailOverlay:withdrawn', Colors.RED),
  [CompetitionTeamStatus.Forfeit]: pillLook('CompetitionTeamDetailOverlay:forfeited', Colors.RED),
};

const byMembership: Partial<Record<CompetitionTeamMemberStatus, PillLook>> = {
  [CompetitionTeamMemberStatus.Requested]: pillLook('common:requested', Colors.ORANGE),
  [CompetitionTeamMemberStatus.Invited]: pillLook('common:invited', Colors.ORANGE),
  [CompetitionTeamMemberStatus.Declined]: pillLook('meets:declined', Colors.RED),
};

/** The status chip of a competition card. The first matching rule wins. */
export function competitionChip(competition: Competition): PillLook | null {
  const { status, userParticipant: own, userTeam: team } = competition;
  if (status === CompetitionStatus.Cancelled) return pillLook('common:cancelled', Colors.RED);
  if (status === CompetitionStatus.Draft) return pillLook('competitions:draft', Colors.MEDIUMGRAY);
  if (own?.isReferee) return pillLook('common:referee', Colors.MEDIUMGREEN);
  if (team && byTeam[team.status]) return byTeam[team.status]!;
  if (!team && own) {
    const { Invited, Requested } = CompetitionParticipantStatus;
    const { FreeAgent, Spectator } = CompetitionParticipantRole;
    if (own.status === Invited) return pillLook('common:invited', Colors.ORANGE);
    if (own.role === Spectator && own.status === Requested) return pillLook('common:requested', Colors.BLUE);
    if (own.role === FreeAgent) return pillLook('common:free_agent', Colors.MEDIUMGREEN);
  }
  return membershipChip(competition);
}

/** The chip for a pending team invitation or join request. */
function membershipChip({ teamMembers, userParticipant: own }: Competition): PillLook | null {
  if (!own) return null;
  const { Requested, Invited, Declined } = CompetitionTeamMemberStatus;
  const answers = teamMembers
    .filter(({ competitionParticipantId }) => competitionParticipantId === own.id)
    .map(({ status }) => status);
  const first = [Requested, Invited, Declined].find((status) => answers.includes(status));
  return first === undefined ? null : byMembership[first]!;
}

/**
 * The number of unplayed matches: those of the user's team, or all for organisers and spectators. Forfeited
 * matches don't count.
 */
export function matchesToGo({ matches, userParticipant, userTeam: team }: Competition): number {
  const { InProgress, Pending } = CompetitionMatchStatus;
  const open = matches.filter(
    ({ isCompleted, isRemoved, status }) =>
      !isRemoved && !isCompleted && (status === InProgress || status === Pending),
  );
  if (!team || userParticipant?.isAdmin) return open.length;
  return open.filter(({ team1Id, team2Id }) => team1Id === team.id || team2Id === team.id).length;
}

const line = (color: string, key: string, values?: Record<string, number>) => ({
  color,
  text: i18n.s(key, values),
});

/** Whether registration is open, or how long until it opens. */
export function registrationLine({ lockRegistration, registrationStart, states }: Competition) {
  const hours = Math.trunc((registrationStart - states.app.currentTimestamp) / 60) / 60;
  if (hours <= 0)
    return lockRegistration
      ? line(Colors.RED, 'CompetitionDetailOverlay:registration_is_closed')
      : line(Colors.BLUE, 'CompetitionDetailOverlay:registration_is_open');
  if (hours < 1) return line(Colors.YELLOW, 'CompetitionDetailOverlay:registration_is_opening_soon');
  if (hours < 48)
    return line(Colors.YELLOW, 'CompetitionDetailOverlay:registration_open_in_hours', {
      hours: Math.ceil(hours),
    });
  return line(Colors.YELLOW, 'CompetitionDetailOverlay:registration_open_in_days', {
    day: Math.ceil(hours / 24),
  });
}

/** The line above the competition's name. */
export function statusLine(competition: Competition): { color: string; text: string } | null {
  switch (competition.status) {
    case CompetitionStatus.Draft:
      return line(Colors.BLUE, 'competitions:draft');
    case CompetitionStatus.Open:
      return registrationLine(competition);
    case CompetitionStatus.Started:
      return line(Colors.MEDIUMGREEN, 'CompetitionDetailOverlay:competition_has_started');
    case CompetitionStatus.Ended:
      return line(Colors.GRAY, 'CompetitionDetailOverlay:competition_has_ended');
    case CompetitionStatus.Cancelled:
      return line(Colors.RED, 'CompetitionDetailOverlay:competition_is_cancelled');
    default:
      return null;
  }
}
