/*
 * Invites users to a team that exists: the one given by the caller, or else the competition's
 * userTeam. The picks go out in one request, and `most` shrinks as invitations stay open.
 */
import { CompetitionTeamMemberStatus, MOST_TEAM_INVITATIONS } from 'contract';
import stores from '~/stores';
import { BaseTeamTarget } from './BaseTeamTarget';
import { confirmation, INVITED, type Picks } from './InviteTarget';

export class TeamTarget extends BaseTeamTarget {
  private readonly postedTeamId?: string;

  constructor(competitionId: string, teamId?: string) {
    super(competitionId);
    this.postedTeamId = teamId;
  }

  protected get teamId() {
    // Looked up on each read, so a userTeam that reaches the store later is still found.
    return this.postedTeamId ?? this.reference?.userTeam?.id;
  }

  /** Unanswered invitations count too. */
  override get most() {
    const open = (this.reference?.teamMembers ?? []).filter(
      (member) => member.teamId === this.teamId && member.status === CompetitionTeamMemberStatus.Invited,
    );
    // If the limit were 10 and three members of this team were still invited, seven more could be
    // picked.
    return MOST_TEAM_INVITATIONS - open.length;
  }

  async submit({ userIds }: Picks) {
    const { competitions, app } = stores.services;
    // No service call is made here that could report the problem, so the error is shown directly,
    // and null tells the caller that it failed.
    if (!this.teamId) {
      app.ui.indicateError();
      return null;
    }
    if (!userIds.length) return;
    const members = userIds.map((player_id) => ({ player_id, status: CompetitionTeamMemberStatus.Invited }));
    return confirmation(
      [await competitions.teamMember.addTeamMembers(this.id, this.teamId, members)],
      INVITED,
    );
  }
}
