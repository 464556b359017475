/*
 * Keeps the picks for a new team as draft participants on the cached competition. They are read
 * back as the initial picks, and submit replaces the whole list, so unpicking somebody is enough
 * to drop them.
 */
import { CompetitionParticipantReferenceType, CompetitionParticipantStatus } from 'contract';
import stores from '~/stores';
import { CompetitionParticipant } from '~/stores/competitions';
import { BaseTeamTarget } from './BaseTeamTarget';
import { ADDED, type Picks } from './InviteTarget';

/** The team that is being created. Nothing is sent until its form saves it. */
export class DraftTeamTarget extends BaseTeamTarget {
  override readonly isAdding = true;
  override readonly rowActionKey = 'common:add';

  protected get teamId() {
    return undefined;
  }

  override get initialPicks() {
    const drafts = this.reference?.draffTeamParticipants ?? [];
    return { userIds: drafts.flatMap(({ referenceId }) => referenceId ?? []), tagIds: [] };
  }

  async submit({ userIds }: Picks) {
    const competition = this.reference;
    // Without a cached competition there is nowhere to keep the picks, and no success text is
    // returned.
    if (!competition) return;
    // Entries are rebuilt from the ids alone, so nothing else carries over from earlier drafts. No
    // picks means an empty list.
    competition.draffTeamParticipants = userIds.map(
      (userId) =>
        new CompetitionParticipant(stores.states, {
          reference_type: CompetitionParticipantReferenceType.User,
          reference_id: userId,
          status: CompetitionParticipantStatus.Approved,
          is_eligible: true,
        }),
    );
    return userIds.length ? ADDED : undefined;
  }
}
