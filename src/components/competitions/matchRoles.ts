import { CompetitionMatchParticipantStatus } from 'contract';
import type {
  Competition,
  CompetitionMatch,
  CompetitionMatchParticipant,
  CompetitionParticipant,
  CompetitionTeam,
  CompetitionTeamMember,
} from '~/stores/competitions';
import { perList } from '~/stores/competitions/perList';

export type SideNumber = 1 | 2;

export interface MatchSide {
  /** The side's number in the match, wherever it is shown. */
  number: SideNumber;
  team: CompetitionTeam | undefined;
  /** Only in a single-player competition. */
  participant: CompetitionParticipant | undefined;
  /** Approved members: the available ones first, then in the order of joining. */
  members: CompetitionTeamMember[];
  /** The signed-in user plays on this side. */
  isMember: boolean;
  isCaptain: boolean;
}

export interface MatchRoles {
  /** The user's own entry, or their team's if they are its captain. */
  matchParticipant: CompetitionMatchParticipant | undefined;
  /** The entry of the user's team, which exists when that team referees. */
  teamMemberRef: CompetitionMatchParticipant | undefined;
  /** An admin or referee of the competition, or a referee of this match in person or through their team. */
  isOrganizer: boolean;
}

const entriesByParticipant = perList(
  (entries: readonly CompetitionMatchParticipant[]) =>
    new Map(entries.toReversed().map((entry) => [entry.competitionParticipantId, entry])),
);

/** A participant's availability and referee flag for this match. */
export const matchEntryOf = (match: CompetitionMatch, participantId: string | null | undefined) =>
  participantId ? entriesByParticipant(match.participants).get(participantId) : undefined;

export function matchRoles(competition: Competition, match: CompetitionMatch): MatchRoles {
  const { userParticipant: own, userTeamMember: member } = competition;
  // Without a team there is nothing to compare: a personal entry has no team id either.
  const teamMemberRef =
    member && match.participants.find((entry) => entry.competitionTeamId === member.teamId);
  const matchParticipant = matchEntryOf(match, own?.id) ?? (member?.isCaptain ? teamMemberRef : undefined);
  const isOrganizer = Boolean(
    own && (own.isAdmin || own.isReferee || matchParticipant?.isReferee || teamMemberRef?.isReferee),
  );
  return { matchParticipant, teamMemberRef, isOrganizer };
}

export function matchSide(competition: Competition, match: CompetitionMatch, number: SideNumber): MatchSide {
  const teamId = number === 1 ? match.team1Id : match.team2Id;
  const availability = (member: CompetitionTeamMember) =>
    matchEntryOf(match, member.competitionParticipantId)?.status ?? CompetitionMatchParticipantStatus.Unknown;
  const own = competition.userTeamMember;
  const isMember = own !== undefined && own.teamId === teamId;
  return {
    number,
    team: competition.getTeam(teamId),
    participant: competition.getSinglePlayer(teamId),
    members: competition
      .getApprovedMembers(teamId)
      .toSorted((a, b) => availability(b) - availability(a) || a.createdAt - b.createdAt),
    isMember,
    isCaptain: isMember && own.isCaptain,
  };
}

/** The sides as shown, left and right. */
export function matchSides(
  competition: Competition,
  match: CompetitionMatch,
  isSwapped = false,
): [MatchSide, MatchSide] {
  return [matchSide(competition, match, isSwapped ? 2 : 1), matchSide(competition, match, isSwapped ? 1 : 2)];
}

/** Before the start, a competition may show each side only its own players. */
export const isSideHidden = (competition: Competition, side: Pick<MatchSide, 'isMember'>) =>
  competition.isHideRoster && !side.isMember;
