/*
 * Invites users to an existing meet and saves changed club tags in the same step. People who
 * already have a place are indexed by user id, and that one map decides both who is unavailable
 * and which status they show. The responses of invitations and tags are judged together, so a
 * failure in either counts as a failure of the whole.
 */
import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import { computed } from 'mobx';
import i18n from '~/common/i18n';
import { mapConcurrently } from '~/common/utilities';
import { sportName } from '~/components/sports/sportNames';
import stores from '~/stores';
import { meetStatus } from '../statuses';
import { BaseMeetTarget, isOwnPlace } from './BaseMeetTarget';
import { confirmation, INVITED, type Picks } from './InviteTarget';

export const inviteToMeet = (meetId: number, userId: number) =>
  stores.services.meets.participant.addParticipant({
    meetId,
    refType: MeetParticipantType.User,
    refId: userId,
    status: MeetParticipantStatus.Invited,
  });

export class MeetTarget extends BaseMeetTarget {
  get reference() {
    return stores.states.meets.getByMeetId(Number(this.id));
  }

  /** Spectators can still be invited to play. */
  @computed private get participants() {
    const involved = (this.reference?.participants ?? []).filter(
      (entry) =>
        isOwnPlace(entry) &&
        (entry.isHost ||
          entry.isCoach ||
          entry.isReferee ||
          entry.status !== MeetParticipantStatus.Spectator),
    );
    // isOwnPlace has ruled out null ids. If a user has two matching entries, the later one decides
    // the status.
    return new Map(involved.map((entry) => [entry.referenceId!, entry]));
  }

  @computed get unavailable() {
    return new Set(this.participants.keys());
  }

  override get initialPicks() {
    // Starts from the tags already linked, so submitting them untouched counts as unchanged and
    // sends no tag request.
    return { userIds: [], tagIds: this.linkedTagIds };
  }

  override get invitation() {
    const sport = this.reference?.sport;
    const message =
      !sport || sport.key === 'other'
        ? i18n.s('share:meet_copy.other')
        : i18n.s('share:meet_copy', { sport: sportName(sport) });
    return { message, url: stores.states.user.referralUrl };
  }

  override statusOf(userId: number) {
    const participant = this.participants.get(userId);
    return participant && meetStatus(participant);
  }

  async submit({ userIds, tagIds }: Picks) {
    const { reference: meet, clubLink } = this;
    // Compared before the first await, because the store can change while the invitations are
    // being sent.
    const newTagIds = this.changedTagIds(tagIds);
    const responses = await mapConcurrently(userIds, (userId) => inviteToMeet(Number(this.id), userId));
    // Undefined means unchanged and skips the request. An empty array is truthy, so removing the
    // last tag is still saved.
    if (meet && clubLink && newTagIds)
      responses.push(await stores.services.meets.meet.saveClubTags(meet, clubLink.groupId, newTagIds));
    // Two users with changed tags give three responses and the invited text, changed tags alone
    // give the tags text, and no change at all gives an empty list and therefore no text.
    return confirmation(responses, userIds.length ? INVITED : 'InviteFriendsOverlay:tags_saved');
  }
}
