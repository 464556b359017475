/*
 * Holds what the targets for a competition team share: the cached competition, the participants
 * offered in tabs and the users who cannot be picked. All of it is computed from the store, so it
 * follows changes there. Subclasses supply teamId and submit.
 */
import { CompetitionParticipantRole } from 'contract';
import { computed } from 'mobx';
import stores from '~/stores';
import { type InviteTab, InviteTarget } from './InviteTarget';

export abstract class BaseTeamTarget extends InviteTarget {
  /** Absent while the team is being created. */
  protected abstract get teamId(): string | undefined;

  get reference() {
    return stores.states.competitions.getCompetitionById(this.id);
  }

  override get scope() {
    return this.reference;
  }

  @computed override get freeAgents() {
    return this.withRole(CompetitionParticipantRole.FreeAgent);
  }

  @computed override get spectators() {
    return this.withRole(CompetitionParticipantRole.Spectator);
  }

  /** Whoever plays for a team, is linked to this one in any status, or was barred by the organisers. */
  @computed get unavailable() {
    const { teamId } = this;
    // Approval in any team makes a player unavailable, but an open link counts only for this team,
    // so somebody whom another team has merely invited can still be picked.
    const taken = (this.reference?.teamMembers ?? [])
      .filter((member) => member.isApproved || member.teamId === teamId)
      .map(({ participant }) => participant);
    const barred = this.freeAgents.filter(({ isEligible }) => !isEligible);
    // The empty array makes flatMap drop entries that are not users or have no id; a plain map
    // would put false or undefined into the set.
    return new Set([...taken, ...barred].flatMap((entry) => (entry?.isUser && entry.referenceId) || []));
  }

  get tabs(): InviteTab[] {
    // Tabs without people are left out: with free agents but no spectators the result is
    // 'free_agent', 'suggested'.
    const tabs: InviteTab[] = [];
    if (this.freeAgents.length) tabs.push('free_agent');
    if (this.spectators.length) tabs.push('spectators');
    return [...tabs, 'suggested'];
  }

  private withRole(role: CompetitionParticipantRole) {
    return this.reference?.participants.filter((entry) => entry.role === role && entry.referenceId) ?? [];
  }
}
