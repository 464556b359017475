/*
 * Invites users to a competition, with one request per pick. Users among its participants are
 * unavailable whatever their role or status, and the success text is returned only if no request
 * failed.
 */
import {
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
} from 'contract';
import { computed } from 'mobx';
import { mapConcurrently } from '~/common/utilities';
import stores from '~/stores';
import { confirmation, INVITED, type InviteTab, InviteTarget, type Picks } from './InviteTarget';

/**
 * Needs nothing but the two ids, so it works without a target. The user enters as an invited
 * player, not an approved one.
 */
export const inviteToCompetition = (competitionId: string, userId: number) =>
  stores.services.competitions.participant.addParticipant(
    competitionId,
    CompetitionParticipantReferenceType.User,
    userId,
    CompetitionParticipantStatus.Invited,
    CompetitionParticipantRole.Player,
  );

export class CompetitionTarget extends InviteTarget {
  get reference() {
    return stores.states.competitions.getCompetitionById(this.id);
  }

  override get scope() {
    return this.reference;
  }

  @computed get unavailable() {
    const users = this.reference?.participants.filter(({ isUser }) => isUser);
    // `?? []` makes flatMap skip a missing id. If the competition is not cached, the set is empty.
    return new Set(users?.flatMap(({ referenceId }) => referenceId ?? []));
  }

  get tabs(): InviteTab[] {
    return ['suggested'];
  }

  async submit({ userIds }: Picks) {
    return confirmation(await mapConcurrently(userIds, (id) => inviteToCompetition(this.id, id)), INVITED);
  }
}
