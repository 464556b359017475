import {
  AssignmentMeetParticipantType,
  type ExternalReferenceRecord,
  GetPlayerScopes,
  type MeetParticipantRecord,
  MeetParticipantStatus,
  type MeetParticipantTag,
  type MeetParticipantTeam,
  MeetParticipantType,
} from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, noReply, nothingToSend } from '~/common/http';
import { getCurrentTimestamp } from '~/common/time';
import { asyncTime } from '~/common/timings';
import { generateUUID } from '~/common/utilities';
import type { Meet } from '../Meet';
import type { WriteOptions } from '../../base';
import { MeetChangeServices } from '../MeetChangeServices';
import { MeetParticipant } from './MeetParticipant';
import { MeetParticipantAPI } from './MeetParticipantAPI';
import { MeetParticipantStatusServices } from './MeetParticipantStatusServices';
import {
  changeRequest,
  newValues,
  participantRequest,
  type ParticipantValues,
  valuesOf,
} from './participantRequest';

const { Declined, Hold, Maybe, Spectator, Waitlist } = MeetParticipantStatus;
const { PlusOne, Reserved } = MeetParticipantType;
const { BASIC_PROFILE, DETAILED_PROFILE, SPORT_PROFILES } = GetPlayerScopes;

/** Participants with these statuses cannot bring guests. */
const HAS_NO_PLACE: readonly MeetParticipantStatus[] = [Declined, Spectator, Maybe];
const FREES_PLACE: readonly MeetParticipantStatus[] = [...HAS_NO_PLACE, Hold, Waitlist];

export interface NewParticipant extends Omit<
  ParticipantValues,
  'referenceType' | 'referenceId' | 'externalReference'
> {
  meetId: number;
  refType: MeetParticipantType;
  /** The user id. For a guest, the user who brings them. Optional for a reserved spot. */
  refId?: number | null;
  status: MeetParticipantStatus;
  externalRef?: ExternalReferenceRecord | null;
}

/** A participant with the desired values, or its id with the changed ones. */
export type ParticipantChange = { id: number } & ParticipantValues;

/** How the signed-in user's own answer is sent. */
interface OwnAnswer {
  /** The statuses that the server may have before it. */
  seen: readonly (MeetParticipantStatus | null)[];
  requestId: string;
  /** Makes the attempts. */
  send: <Body>(attempt: () => Promise<APIResponse<Body>>) => Promise<APIResponse<Body>>;
}

interface ChangeOptions extends WriteOptions {
  answer?: OwnAnswer;
}

/** Who is in and has which role. */
const DECISIONS = [
  'referenceType',
  'referenceId',
  'status',
  'isHost',
  'isCoach',
  'isReferee',
  'isPaymentCollector',
] as const;

/**
 * Changes the participants of a cached meet. The user's own answer and marks such as "Paid" are optimistic updates: a
 * failure rolls back and shows an error. What hosts decide for others shows once the server has done it.
 */
export class MeetParticipantServices extends MeetChangeServices {
  readonly api = new MeetParticipantAPI();
  readonly status = new MeetParticipantStatusServices(this.services, this.states);

  /** Updates the existing entry if the user is already in the meet. Guests and reserved spots need a `draft`. */
  @asyncTime()
  async addParticipant(wish: NewParticipant, options: ChangeOptions = {}): Promise<APIResponse> {
    const { meetId, refType, refId = null, externalRef, ...others } = wish;
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet || (refType !== Reserved && refId === null)) return this.showNotFound();
    if (refId !== null)
      void this.services.players.getPlayersByUserId(refId, [BASIC_PROFILE, DETAILED_PROFILE, SPORT_PROFILES]);
    const values = { ...others, referenceType: refType, referenceId: refId, externalReference: externalRef };
    const isTheirs = (entry: MeetParticipant) =>
      entry.referenceId === refId && entry.referenceType !== PlusOne;
    const held = refId !== null && refType !== PlusOne ? meet.participants.find(isTheirs) : undefined;
    if (held) return this.updateParticipant(meetId, { id: held.id, ...values }, options);
    return this.add(meet, values, { draft: wish, ...options });
  }

  @asyncTime()
  async updateParticipant(
    meetId: number,
    change: ParticipantChange,
    { answer, silent }: ChangeOptions = {},
  ): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    const entry = meet && this.find(meet, change.id);
    if (!meet || !entry) return this.showNotFound();
    const wished = valuesOf(change);
    if (wished.status === Declined) wished.slot = null;
    // The caller mutated the cached participant, so restore the server's values for the diff and the
    // rollback.
    if (change === entry) runInAction(() => entry.parseJson(meet.lastLoadedRecord(entry)));
    const news = newValues(entry, wished);
    // The last change was not confirmed, so the server may have another status than the one shown.
    if (answer && answer.seen.length > 1) news.status = wished.status;
    if (!Object.keys(news).length) return nothingToSend();

    const isDecision = !answer && DECISIONS.some((field) => field in news);
    // Somebody who only has a role is a spectator already. Without the status they'd lose the role, but not be removed.
    if (isDecision && wished.status !== undefined) news.status = wished.status;
    const since = 'status' in news ? { lastStatusUpdatedAt: getCurrentTimestamp() } : {};
    const request = changeRequest(entry, news);
    const attempt = () => {
      // Read only now, since an earlier change of this host's may have changed it.
      const seen = answer?.seen ?? ('status' in news ? [entry.status] : undefined);
      return this.api.updateMeetParticipant(meetId, entry.id, { ...request, seen });
    };
    const response = await this.optimistic(
      entry,
      isDecision ? {} : { ...news, ...since },
      () => this.sendFor(meet, entry, () => (answer ? answer.send(attempt) : attempt())),
      { silent, merge: ({ body }) => (body ? entry.parseJson(body) : this.remove(meet, entry)) },
    );
    if (response.isSuccess && news.isPaymentCollector) this.keepOneCollector(meet, entry);
    if (response.isSuccess && 'status' in news) this.followStatus(meet, entry);
    return response;
  }

  /** Removing somebody who is not in the meet is a success. */
  @asyncTime()
  async deleteParticipant(
    meetId: number,
    participantId: number,
    { answer, silent }: ChangeOptions = {},
  ): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    const entry = meet && this.find(meet, participantId);
    if (!meet) return this.showNotFound();
    if (!entry) return nothingToSend();
    const place = meet.participants.indexOf(entry);
    if (answer) runInAction(() => this.remove(meet, entry));
    const attempt = () => this.api.deleteMeetParticipant(meetId, entry.id, answer?.seen ?? [entry.status]);
    const send = () => this.sendChange(meet, () => (answer ? answer.send(attempt) : attempt()));
    const response = await this.optimistic(
      entry,
      {},
      async () => (isKnown(entry) ? send() : nothingToSend()),
      { silent, merge: () => this.remove(meet, entry) },
    );
    if (response.isSuccess) this.followLeaving(meet, entry);
    else if (answer && !response.isOutdated)
      runInAction(() => (meet.participants = meet.participants.toSpliced(place, 0, entry)));
    return response;
  }

  @asyncTime()
  async changeParticipantPaymentType(
    meetId: number,
    participantId: number,
    paymentType: MeetParticipantTag | null,
  ): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    const entry = meet && this.find(meet, participantId);
    if (!meet || !entry) return this.showNotFound();
    return this.optimistic(entry, { paymentType }, () =>
      this.sendFor(meet, entry, () => this.api.updateMeetPaymentType(meetId, entry.id, paymentType)),
    );
  }

  /** Records that the user has viewed the meet. */
  @asyncTime()
  async updateParticipantLastSeen(meetId: number, participantId: number): Promise<void> {
    const meet = this.states.meets.getByMeetId(meetId);
    const entry = meet && this.find(meet, participantId);
    if (entry && isKnown(entry)) await this.api.updateLastSeen(meetId, entry.id);
  }

  /** Gives a reserved spot to a user. */
  @asyncTime()
  async swapParticipant(meetId: number, participantId: number, userId: number): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    const entry = meet && this.find(meet, participantId);
    if (!meet || !entry) return this.showNotFound();
    const merge = ({ body }: APIResponse<MeetParticipantRecord>) => {
      entry.parseJson(body);
      meet.participants = [...meet.participants];
    };
    const send = () => this.api.swapParticipant(meetId, entry.id, userId);
    return this.optimistic(entry, {}, () => this.sendFor(meet, entry, send), { merge });
  }

  /** Assigns the players to random teams, or clears all teams. */
  @asyncTime()
  assignmentParticipants(
    meetId: number,
    type: AssignmentMeetParticipantType,
    numTeams = 0,
  ): Promise<APIResponse> {
    return this.changeAll(meetId, () => this.api.assignmentMeetParticipants(meetId, type, numTeams));
  }

  /** Gives one tag and one team to several participants.  */
  @asyncTime()
  bulkParticipants(
    meetId: number,
    tag: MeetParticipantTag | null,
    teamId: MeetParticipantTeam | null,
    participantIds: readonly number[],
  ): Promise<APIResponse> {
    return this.changeAll(meetId, () => this.api.bulkParticipants(meetId, tag, teamId, participantIds));
  }

  private async changeAll(
    meetId: number,
    send: () => Promise<APIResponse<{ participants: MeetParticipantRecord[] }>>,
  ): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    if (!meet) return this.showNotFound();
    const response = this.showFailure(await this.sendChange(meet, send));
    if (response.isSuccess) runInAction(() => meet.takeParticipants(response.body.participants));
    return response;
  }

  private async add(
    meet: Meet,
    values: ParticipantValues,
    { answer, draft = values, silent }: ChangeOptions,
  ): Promise<APIResponse> {
    const id = generateUUID();
    const now = getCurrentTimestamp();
    const entry = new MeetParticipant(this.states, { id, created_at: now, last_status_updated_at: now });
    runInAction(() => {
      Object.assign(entry, newValues(entry, values));
      if (answer) meet.participants = [...meet.participants, entry];
    });
    const request = { ...participantRequest(values), id, seen: answer?.seen };
    const create = (requestId: string) => this.api.addMeetParticipant(meet.id, request, requestId);
    const send = () =>
      answer
        ? answer.send(() => create(answer.requestId))
        : this.createOnce<MeetParticipantRecord | null>(draft, create, (added) =>
            this.api.updateMeetParticipant(meet.id, added!.id, participantRequest(values)),
          );
    const response = await this.optimistic(entry, {}, () => this.sendChange(meet, send), {
      silent,
      merge: ({ body }) => this.hold(meet, entry.parseJson(body)),
    });
    if (!response.isSuccess) runInAction(() => this.remove(meet, entry));
    return response;
  }

  /** A participant who is still being added has no server id, so no request can be sent. */
  private async sendFor<Body>(meet: Meet, entry: MeetParticipant, send: () => Promise<APIResponse<Body>>) {
    if (!isKnown(entry)) return noReply();
    return this.sendChange(meet, send);
  }

  private find(meet: Meet, id: number): MeetParticipant | undefined {
    return meet.participants.find((entry) => entry.id === id);
  }

  /** In place of its duplicate, in case a reload has already added the participant. */
  private hold(meet: Meet, entry: MeetParticipant): void {
    const others = meet.participants.filter((other) => other !== entry && other.id !== entry.id);
    meet.participants = [...others, entry];
  }

  private remove(meet: Meet, entry: MeetParticipant): void {
    meet.participants = meet.participants.filter((other) => other !== entry);
  }

  /** The server takes the role from the previous collector, but responds only with the new one. */
  private keepOneCollector(meet: Meet, collector: MeetParticipant): void {
    const others = meet.participants.filter((other) => other !== collector && other.isPaymentCollector);
    runInAction(() => others.forEach((other) => (other.isPaymentCollector = false)));
  }

  private followStatus(meet: Meet, entry: MeetParticipant): void {
    const staysInCharge = entry.hasRole || entry.isPaymentCollector;
    if (HAS_NO_PLACE.includes(entry.status) && !staysInCharge) this.followLeaving(meet, entry);
    else if (FREES_PLACE.includes(entry.status)) this.followFreePlace(meet);
  }

  /** Guests leave with the user who brought them. */
  private followLeaving(meet: Meet, { referenceType: type, referenceId: userId }: MeetParticipant): void {
    const isGuest = ({ referenceType, referenceId }: MeetParticipant) =>
      referenceType === PlusOne && referenceId === userId;
    if (type !== PlusOne && userId !== null)
      runInAction(() => (meet.participants = meet.participants.filter((other) => !isGuest(other))));
    this.followFreePlace(meet);
  }

  /** With auto-approval, the server fills the free place immediately, so reload the meet. */
  private followFreePlace(meet: Meet): void {
    if (meet.autoApproval) void this.services.meets.loadMeetsByIds([meet.id]);
  }
}

const isKnown = (entry: MeetParticipant) => typeof entry.id === 'number';
