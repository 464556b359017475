import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
import type { CompetitionTeamMember } from './CompetitionTeamMember';
import { CompetitionTeamMemberAPI, type NewMember } from './CompetitionTeamMemberAPI';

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
    const known = members.map(({ player_id, ...member }) => {
      const entry = player_id === undefined ? undefined : competition.getParticipantOfUser(Number(player_id));
      if (entry) return { ...member, competition_participant_id: entry.id };
      return player_id === undefined ? member : { ...member, player_id };
    });
    const send = () => this.api.addTeamMembers(competitionId, teamId, known);
    return this.change(competition, send, ({ body }) =>
      this.services.competitions.team.takeTeam(competition, body),
    );
  }

  /** Sends what was set on the membership. */
  @asyncTime()
  async updateTeamMember(
    competitionId: string,
    teamId: string,
    member: CompetitionTeamMember,
  ): Promise<APIResponse> {
    const send = () => this.api.updateTeamMember(competitionId, teamId, member);
    return this.sendChange(this.find(competitionId), send);
  }

  /** The server makes a player who leaves their last team a spectator, which shows after the next load. */
  @asyncTime()
  async deleteTeamMember(competitionId: string, teamId: string, participantId: string): Promise<APIResponse> {
    const competition = this.find(competitionId);
    if (!competition?.getTeam(teamId)) return this.showNotFound();
    const send = () => this.api.deleteTeamMember(competitionId, teamId, participantId);
    const response = await this.sendChange(competition, send);
    if (!response.isSuccess) return response;
    const isIt = (member: CompetitionTeamMember) =>
      member.teamId === teamId && member.competitionParticipantId === participantId;
    runInAction(() => (competition.teamMembers = competition.teamMembers.filter((member) => !isIt(member))));
    return response;
  }
}
