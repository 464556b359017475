/*
 * Maps each action name to two functions: one tells whether a member already has what the action
 * would give, the other builds the resolution that gives it. Both are offered a team id, which
 * only the team action reads; the staff action looks at the participant's admin flag alone.
 */
import {
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionTeamMemberStatus,
} from 'contract';
import type { Competition, CompetitionParticipant, Resolution } from '~/stores/competitions';

interface Action {
  /** Shown on members for whom there is nothing left to do. */
  doneTextKey: string;
  isDone(participant: CompetitionParticipant, competition: Competition, teamId?: string): boolean;
  resolution(teamId?: string): Resolution;
}

const AS_PLAYER: Resolution = {
  participantRole: CompetitionParticipantRole.Player,
  participantStatus: CompetitionParticipantStatus.Approved,
  teamMemberStatus: CompetitionTeamMemberStatus.Approved,
};

/** The ways in which an organiser adds club members to a competition. */
export const SelectClubMembersActions = {
  add_competition_single_player: {
    doneTextKey: 'common:joined',
    isDone: ({ id }, competition) => competition.participantTeamMemberMap.has(id),
    resolution: () => AS_PLAYER,
  },
  add_competition_staff: {
    doneTextKey: 'common:admin',
    isDone: ({ isAdmin }) => isAdmin,
    resolution: () => ({ participantAdmin: true }),
  },
  add_competition_team_member: {
    doneTextKey: 'common:joined',
    // The check on undefined comes first because a participant who is missing from the map also
    // yields undefined, and the two would compare as equal. A member of another team is not done.
    isDone: ({ id }, competition, teamId) =>
      teamId !== undefined && competition.participantTeamMemberMap.get(id)?.teamId === teamId,
    resolution: (teamId) => ({ ...AS_PLAYER, teamId }),
  },
} satisfies Record<string, Action>;

export type ClubMembersActionName = keyof typeof SelectClubMembersActions;
export type { Action as ClubMembersAction };
