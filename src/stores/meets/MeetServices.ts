import {
  listChange,
  type MeetRecord,
  MeetStatus,
  PaymentTransactionContextType,
  PaymentTransactionReferenceType,
  type TeamAssignmentRecord,
} from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse, RenderedImage } from '~/common/http';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { asyncTime } from '~/common/timings';
import { attachModel, type WithModel, type WithModels, type WriteOptions } from '../base';
import type { Meet } from './Meet';
import type { PaymentTransaction } from '../payments';
import { MeetAPI, type Promotion } from './MeetAPI';
import { MeetChangeServices } from './MeetChangeServices';
import { meetRequest } from './meetRequest';
import { participantChanges } from './participantChanges';

/** Operations on a meet as a whole. */
export class MeetServices extends MeetChangeServices {
  readonly api = new MeetAPI();

  /**
   * Saves a draft, or a cached meet after a change to its settings. With `skipNotifications` nobody is
   * notified.
   */
  @asyncTime()
  async saveMeet(
    meet: Meet,
    skipNotifications = false,
    options?: WriteOptions,
  ): Promise<APIResponse<MeetRecord>> {
    const held = this.states.meets.getByMeetId(meet.id);
    // A cached meet's participants are already saved, so only a draft has changes to send.
    const { changed, removed } = held === meet ? { changed: [], removed: [] } : participantChanges(meet);
    const { userId } = this.states.user;
    const own = meet.id ? undefined : changed.find((entry) => entry.is_host && entry.reference_id === userId);
    // The server reads `host_status` only while it creates the meet, not when a further attempt updates it.
    if (own && meet.hostStatus !== null) own.status = meet.hostStatus;
    const request = meetRequest(meet, held, changed, skipNotifications);
    if (!meet.id) {
      const created = await this.createOnce(
        meet,
        (requestId) => this.api.createMeet(request, requestId),
        ({ id }) => this.api.updateMeet(id, request),
      );
      return this.hold(created, options);
    }

    const send = () => this.api.updateMeet(meet.id, request);
    const response = this.hold(await (held ? this.sendChange(held, send) : send()), options);
    if (response.isSuccess)
      await Promise.all(removed.map((id) => this.services.meets.participant.deleteParticipant(meet.id, id)));
    return response;
  }

  /** Sends only the notes, so that another host's concurrent changes are not overwritten. */
  @asyncTime()
  async saveNotes(meet: Meet, notes: string): Promise<APIResponse> {
    return this.hold(await this.sendChange(meet, () => this.api.updateMeet(meet.id, { notes })));
  }

  /** Changes which tags of its club the meet is for, without a "meet changed" notification. */
  @asyncTime()
  async saveClubTags(meet: Meet, groupId: number, tagIds: readonly string[]): Promise<APIResponse> {
    const before = meet.groups.find((link) => link.groupId === groupId)?.groupTagIds ?? [];
    // Without tags the meet is for all members, whatever another host has picked.
    const groupTagIds = tagIds.length ? listChange(before, tagIds) : [];
    const change = { club_tags: { groupId, groupTagIds }, silent: true };
    return this.hold(await this.sendChange(meet, () => this.api.updateMeet(meet.id, change)));
  }

  @asyncTime()
  async togglePlayerScoring(meetId: number, allowPlayerScoring: boolean): Promise<APIResponse> {
    const send = () => this.api.togglePlayerScoring(meetId, allowPlayerScoring);
    return this.change(meetId, { allowPlayerScoring }, send);
  }

  @asyncTime()
  async saveTeams(
    meetId: number,
    teams: readonly TeamAssignmentRecord[],
    blindTeams: number,
  ): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    const send = () => this.api.updateTeams(meetId, teams, blindTeams);
    const response = this.showFailure(await (meet ? this.sendChange(meet, send) : send()));
    if (!response.isSuccess || !meet) return response;
    const byId = new Map(teams.map((team) => [team.id, team]));
    runInAction(() => {
      meet.blindTeams = blindTeams;
      for (const entry of meet.participants) {
        const team = byId.get(entry.id);
        if (team) Object.assign(entry, { teamId: team.tid, positionId: team.pid });
      }
    });
    return response;
  }

  /** `blindTeams` is how many seconds before the start the teams are revealed; 0 always shows them. */
  @asyncTime()
  async toggleBlindTeams(meetId: number, blindTeams: number): Promise<APIResponse> {
    return this.change(meetId, { blindTeams }, () => this.api.updateTeams(meetId, undefined, blindTeams));
  }

  /** The image that the server renders of the matches. */
  @asyncTime()
  async loadStatsSummaryImage(meetId: number): Promise<WithModel<RenderedImage>> {
    const response = await this.api.getMatchesSummaryImageById(meetId);
    return attachModel(response, (body) => body);
  }

  @asyncTime()
  async cancelMeet(meetId: number): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    const send = () => this.api.cancelMeet(meetId);
    const response = this.showFailure(await (meet ? this.sendChange(meet, send) : send()));
    if (meet && response.isSuccess) runInAction(() => (meet.status = MeetStatus.Cancelled));
    return response;
  }

  /** The server refuses while the meet has matches. */
  @asyncTime()
  async deleteMeet(meetId: number, options?: WriteOptions): Promise<APIResponse> {
    const response = this.showFailure(await this.api.deleteMeet(meetId), options);
    if (response.isSuccess) this.states.meets.remove(meetId);
    return response;
  }

  /** The response's `reach` is the number of recipients. A dry run notifies nobody. */
  async promote(
    meetId: number,
    promotion: Promotion,
    dryRun: boolean,
    options?: WriteOptions,
  ): Promise<APIResponse<{ reach: number }>> {
    return this.showFailure(await this.api.promote(meetId, promotion, dryRun), options);
  }

  async loadPaymentTransactions(meetId: number): Promise<WithModels<PaymentTransaction>> {
    const response = await this.services.payments.transactions.getTransactions({
      contextType: PaymentTransactionContextType.Meet,
      contextId: meetId,
      referenceType: PaymentTransactionReferenceType.MeetParticipant,
      referenceIds: [],
    });
    const meet = this.states.meets.getByMeetId(meetId);
    if (meet && response.models) meet.paymentTransactions = response.models;
    return response;
  }

  /** Stops prompting the user to give kudos for this meet or competition. */
  skipKudos(activityId: number | string): void {
    const skipped = Storage.locals.peek<(number | string)[]>(LocalsStorageKeys.SkipKudos, []);
    if (skipped.some((id) => String(id) === String(activityId))) return;
    Storage.locals.put(LocalsStorageKeys.SkipKudos, [...skipped, activityId]);
  }

  /** Opens the conversation between the user and the hosts. */
  async onChatHosts(meetId: number): Promise<void> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return;
    const hosts = meet.participants.filter(({ isHost }) => isHost).map(({ referenceId }) => referenceId);
    const isInChat = meet.userParticipant?.canChat && !meet.isArchived;
    const refusal = isInChat
      ? 'MeetDetailOverlay:cant_message_host.use_chat'
      : 'MeetDetailOverlay:cant_message_host';
    await this.services.players.ui.onChatOrganizers(hosts, refusal, {
      reference_type: meet.context,
      reference_id: meetId,
    });
  }

  private hold(response: APIResponse<MeetRecord>, options?: WriteOptions): APIResponse<MeetRecord> {
    if (response.isSuccess && response.body) this.services.meets.mergeResponse([response.body]);
    return this.showFailure(response, options);
  }

  private async change(meetId: number, values: Partial<Meet>, send: () => Promise<APIResponse>) {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return this.showNotFound();
    return this.optimistic(meet, values, () => this.sendChange(meet, send));
  }
}
