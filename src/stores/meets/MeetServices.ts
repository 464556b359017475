import {
  MeetStatus,
  PaymentTransactionContextType,
  PaymentTransactionReferenceType,
  type TeamAssignmentRecord,
} from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { asyncTime } from '~/common/timings';
import type { Meet } from './Meet';
import { MeetAPI, type Promotion } from './MeetAPI';
import { MeetChangeServices } from './MeetChangeServices';
import { meetRequest } from './meetRequest';
import { participantChanges } from './participantChanges';

/** What can be done with one meet as a whole. */
export class MeetServices extends MeetChangeServices {
  readonly api = new MeetAPI();

  /**
   * Saves a draft, or a held meet after a change to its own settings. `silent` asks that nobody is notified. The caller
   * tells of a refusal.
   */
  @asyncTime()
  async saveMeet(meet: Meet, silent = false): Promise<APIResponse> {
    const held = this.states.meets.getByMeetId(meet.id);
    // The participants of a held meet are the server's already.
    const { changed, removed } = held === meet ? { changed: [], removed: [] } : participantChanges(meet);
    const request = meetRequest(meet, changed, silent);
    if (!meet.id) return this.hold(await this.api.createMeet(request));

    const send = () => this.api.updateMeet(meet.id, request);
    const response = this.hold(await (held ? this.sendChange(held, send) : send()));
    if (response.isSuccess)
      await Promise.all(removed.map((id) => this.services.meets.participant.deleteParticipant(meet.id, id)));
    return response;
  }

  /** Alone, so that settings which another host changes meanwhile stay as they are. The caller tells of a refusal. */
  @asyncTime()
  async saveNotes(meet: Meet, notes: string): Promise<APIResponse> {
    return this.hold(await this.sendChange(meet, () => this.api.updateMeet(meet.id, { notes })));
  }

  @asyncTime()
  async togglePlayerScoring(meetId: number, allowPlayerScoring: boolean): Promise<void> {
    const send = () => this.api.togglePlayerScoring(meetId, allowPlayerScoring);
    await this.change(meetId, { allowPlayerScoring }, send);
  }

  /** Rejects when the teams were not saved; the person has been told by then. */
  @asyncTime()
  async saveTeams(meetId: number, teams: readonly TeamAssignmentRecord[], blindTeams: number): Promise<void> {
    const meet = this.states.meets.getByMeetId(meetId);
    const send = () => this.api.updateTeams(meetId, teams, blindTeams);
    const response = this.showFailure(await (meet ? this.sendChange(meet, send) : send()));
    if (!response.isSuccess) throw new Error('The teams were not saved');
    if (!meet) return;
    const byId = new Map(teams.map((team) => [team.id, team]));
    runInAction(() => {
      meet.blindTeams = blindTeams;
      for (const entry of meet.participants) {
        const team = byId.get(entry.id);
        if (team) Object.assign(entry, { teamId: team.tid, positionId: team.pid });
      }
    });
  }

  /** From so many seconds before the start on players see the teams; 0 for always. */
  @asyncTime()
  async toggleBlindTeams(meetId: number, blindTeams: number): Promise<void> {
    await this.change(meetId, { blindTeams }, () => this.api.updateTeams(meetId, undefined, blindTeams));
  }

  /** The picture that the server draws of the matches; null when there is none. */
  @asyncTime()
  async loadStatsSummaryImage(
    meetId: number,
  ): Promise<{ data: string; path: string; base64: string } | null> {
    const { isSuccess, body } = await this.api.getMatchesSummaryImageById(meetId);
    return isSuccess ? body : null;
  }

  @asyncTime()
  async cancelMeet(meetId: number): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    const send = () => this.api.cancelMeet(meetId);
    const response = this.showFailure(await (meet ? this.sendChange(meet, send) : send()));
    if (meet && response.isSuccess) runInAction(() => (meet.status = MeetStatus.Cancelled));
    return response;
  }

  /** The caller tells of a refusal: a meet with matches stays. */
  @asyncTime()
  async deleteMeet(meetId: number): Promise<APIResponse> {
    const response = await this.api.deleteMeet(meetId);
    if (response.isSuccess) this.states.meets.remove(meetId);
    return response;
  }

  /** `reach` in the answer counts the people who hear of it; a dry run tells nobody. */
  promote(meetId: number, promotion: Promotion, dryRun: boolean): Promise<APIResponse> {
    return this.api.promote(meetId, promotion, dryRun);
  }

  async loadPaymentTransactions(meetId: number): Promise<void> {
    const { models } = await this.services.payments.transactions.getTransactions({
      contextType: PaymentTransactionContextType.Meet,
      contextId: meetId,
      referenceType: PaymentTransactionReferenceType.MeetParticipant,
      referenceIds: [],
    });
    const meet = this.states.meets.getByMeetId(meetId);
    if (meet && models) runInAction(() => (meet.paymentTransactions = models));
  }

  /** The user is not asked again to give kudos for this meet or competition. */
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
    const people = new Set([this.states.user.userId, ...hosts].filter((id) => id !== null));
    if (people.size < 2) return;
    await this.services.navigation.post(`/overlays/chats/by-participants/${[...people].join()}`, {
      reference_type: meet.context,
      reference_id: meetId,
    });
  }

  private hold(response: APIResponse): APIResponse {
    if (response.isSuccess && response.body) this.services.meets.takeReply([response.body]);
    return response;
  }

  private async change(meetId: number, values: Partial<Meet>, send: () => Promise<APIResponse>) {
    const meet = this.states.meets.getByMeetId(meetId);
    if (meet) await this.optimistic(meet, values, () => this.sendChange(meet, send));
  }
}
