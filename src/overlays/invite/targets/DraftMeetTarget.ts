/*
 * Edits the invitations of a draft meet directly in the store. Existing draft invitations come
 * back as the initial picks, so the page changes a list and doesn't just add to it. Submitting
 * removes whoever was unpicked, adds whoever is new and then updates the club tags; leaving by the
 * back arrow does only the removal.
 */
import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import { computed, runInAction } from 'mobx';
import stores from '~/stores';
import { MeetParticipant } from '~/stores/meets';
import { BaseMeetTarget, isOwnPlace } from './BaseMeetTarget';
import type { Picks } from './InviteTarget';

const { Invited, Spectator } = MeetParticipantStatus;

/**
 * Marks the entries that this page may offer as picks and remove again. Guests, hosts, coaches and
 * entries that are not drafts fall outside it, so `leave` keeps them.
 */
const isDraftInvitation = (entry: MeetParticipant) =>
  entry.isDraft && isOwnPlace(entry) && !entry.isHost && !entry.isCoach;

/** The meet in the editor. Nothing is sent until the editor saves it. */
export class DraftMeetTarget extends BaseMeetTarget {
  override readonly isAdding = true;

  get reference() {
    return stores.states.meets.draftMeet;
  }

  @computed get unavailable() {
    // Draft invitations are left out because they have to stay pickable in order to be unpicked.
    // Spectators can be picked too, unless they host or coach.
    const involved = this.reference?.participants.filter(
      (entry) =>
        isOwnPlace(entry) &&
        !isDraftInvitation(entry) &&
        (entry.isHost || entry.isCoach || entry.status !== Spectator),
    );
    return new Set(involved?.map(({ referenceId }) => referenceId!));
  }

  override get initialPicks() {
    const invitations = this.reference?.participants.filter(isDraftInvitation) ?? [];
    return { userIds: invitations.map(({ referenceId }) => referenceId!), tagIds: this.linkedTagIds };
  }

  /** Drops the draft invitations of people who are no longer picked. */
  override leave({ userIds }: Picks) {
    const meet = this.reference;
    if (!meet) return;
    // With draft invitations for users 4 and 9 and picks of 9 and 12, the entry of 4 goes and that
    // of 9 stays; submit then adds 12 through `invite`.
    meet.participants = meet.participants.filter(
      (entry) => !isDraftInvitation(entry) || userIds.includes(entry.referenceId!),
    );
  }

  async submit(picks: Picks) {
    const { clubLink } = this;
    const newTagIds = this.changedTagIds(picks.tagIds);
    // A single action, so observers don't render the state between removal and addition.
    runInAction(() => {
      this.leave(picks);
      for (const userId of picks.userIds) this.invite(userId);
      if (clubLink && newTagIds) clubLink.groupTagIds = newTagIds;
    });
    return undefined;
  }

  private invite(userId: number): void {
    const meet = this.reference;
    const listed = meet?.participants.find((entry) => isOwnPlace(entry) && entry.referenceId === userId);
    // A spectator's own entry becomes the invitation, which avoids a second entry for the same
    // user. Anybody else who is already listed is left as they are.
    if (listed?.status === Spectator) listed.status = Invited;
    if (!meet || listed) return;
    const invitation = new MeetParticipant(stores.states, {
      reference_type: MeetParticipantType.User,
      reference_id: userId,
      status: Invited,
      is_draft: true,
    });
    meet.participants = [...meet.participants, invitation];
  }
}
