import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { changesOf, type Wire } from '../../base';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
import type { CompetitionTeamMember } from './CompetitionTeamMember';
import { CompetitionTeamMemberAPI, type MemberValues, type NewMember } from './CompetitionTeamMemberAPI';

const memberRequest = (member: CompetitionTeamMember): Wire => ({
  is_captain: member.isCaptain,
  status: member.status,
  position_id: member.positionId,
});

const isMembership = (teamId: string, participantId: string) => (member: CompetitionTeamMember) =>
  member.teamId === teamId && member.competitionParticipantId === participantId;

/** Manages team memberships. */
export class CompetitionTeamMemberServices extends CompetitionChangeServices {
  readonly api = new CompetitionTeamMemberAPI();

  /** Adds members with the given status: invited, requested or approved. */
  @asyncTime()
  async addTeamMembers(
    competitionId: string,
    teamId: string,
    members: readonly NewMember[],
  ): Promise<APIResponse> {
    const competition = this.find(competitionId);
    if (!competition?.getTeam(teamId)) return this.showNotFound();
    // The user's id stays, since the server may have deleted the entry: canceling a request to join does so.
    const known = members.map((member) => {
      const { player_id } = member;
      const entry = player_id === undefined ? undefined : competition.getParticipantOfUser(Number(player_id));
      return entry ? { ...member, competition_participant_id: entry.id } : member;
    });
    const send = () => this.api.addTeamMembers(competitionId, teamId, known);
    return this.change(competition, send, ({ body }) =>
      this.services.competitions.team.takeTeam(competition, body),
    );
  }

  /** Sends what was set on the membership, and of an editable copy only what was changed. */
  @asyncTime()
  async updateTeamMember(
    competitionId: string,
    teamId: string,
    member: CompetitionTeamMember,
  ): Promise<APIResponse> {
    const competition = this.find(competitionId);
    const participantId = member.competitionParticipantId;
    const values: MemberValues = changesOf(member, memberRequest);
    const held = competition?.teamMembers.find(isMembership(teamId, participantId));
    if ('status' in values && held !== member) values.seen_status = held?.status;
    const send = () => this.api.updateTeamMember(competitionId, teamId, participantId, values);
    return this.sendChange(competition, send);
  }

  /** The server makes a player who leaves their last team a spectator, which shows after the next load. */
  @asyncTime()
  async deleteTeamMember(competitionId: string, teamId: string, participantId: string): Promise<APIResponse> {
    const competition = this.find(competitionId);
    if (!competition?.getTeam(teamId)) return this.showNotFound();
    const isIt = isMembership(teamId, participantId);
    const seen = competition.teamMembers.find(isIt)?.status;
    const send = () => this.api.deleteTeamMember(competitionId, teamId, participantId, seen);
    return this.change(competition, send, () => {
      competition.teamMembers = competition.teamMembers.filter((member) => !isIt(member));
    });
  }
}
