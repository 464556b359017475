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

type Send = <Body>(attempt: () => Promise<APIResponse<Body>>) => Promise<APIResponse<Body>>;

interface ChangeOptions extends WriteOptions {
  /** The statuses that the server may have now. If it has another one, it refuses the change. */
  seen?: readonly (MeetParticipantStatus | null)[];
  requestId?: string;
  /** Makes the attempts to send the change. */
  send?: Send;
}

const once: Send = (attempt) => attempt();

/**
 * Changes the participants of a cached meet. Updates are optimistic: a failure rolls back and shows an error.
 */
export class MeetParticipantServices extends MeetChangeServices {
  readonly api = new MeetParticipantAPI();
  readonly status = new MeetParticipantStatusServices(this.services, this.states);
  /** Added participants by their temporary id, which a page opened before the response may still be using. */
  private readonly added = new Map<unknown, MeetParticipant>();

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
    { seen, send = once, silent }: ChangeOptions = {},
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
    if (seen && seen.length > 1) news.status = wished.status;
    if (!Object.keys(news).length) return nothingToSend();

    const shown = 'status' in news ? { ...news, lastStatusUpdatedAt: getCurrentTimestamp() } : news;
    const request = { ...changeRequest(entry, news), seen };
    const response = await this.optimistic(
      entry,
      shown,
      () =>
        this.sendFor(meet, entry, () =>
          send(() => this.api.updateMeetParticipant(meetId, entry.id, request)),
        ),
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
    { seen, send = once, silent }: ChangeOptions = {},
  ): Promise<APIResponse> {
    const meet = this.states.meets.getByMeetId(meetId);
    const entry = meet && this.find(meet, participantId);
    if (!meet) return this.showNotFound();
    if (!entry) return nothingToSend();
    const place = meet.participants.indexOf(entry);
    runInAction(() => this.remove(meet, entry));
    const remove = () => send(() => this.api.deleteMeetParticipant(meetId, entry.id, seen));
    const response = await this.optimistic(
      entry,
      {},
      async () => (isKnown(entry) ? this.sendChange(meet, remove) : nothingToSend()),
      { silent },
    );
    if (response.isSuccess) this.followLeaving(meet, entry);
    else if (!response.isOutdated)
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
    { draft = values, requestId, seen, send = once, silent }: ChangeOptions,
  ): Promise<APIResponse> {
    const id = generateUUID();
    const now = getCurrentTimestamp();
    const entry = new MeetParticipant(this.states, { id, created_at: now, last_status_updated_at: now });
    this.added.set(id, entry);
    runInAction(() => {
      Object.assign(entry, newValues(entry, values));
      meet.participants = [...meet.participants, entry];
    });
    const request = { ...participantRequest(values), id, seen };
    const create = (own: string) => this.api.addMeetParticipant(meet.id, request, own);
    const attempt = () =>
      requestId
        ? send(() => create(requestId))
        : this.createOnce<MeetParticipantRecord | null>(draft, create, (added) =>
            this.api.updateMeetParticipant(meet.id, added!.id, participantRequest(values)),
          );
    const response = await this.optimistic(entry, {}, () => this.sendChange(meet, attempt), {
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
    const added = this.added.get(id);
    return meet.participants.find((entry) => entry === added || entry.id === id);
  }

  /** Removes a duplicate entry, in case a reload has already added the participant. */
  private hold(meet: Meet, entry: MeetParticipant): void {
    if (!meet.participants.includes(entry)) return;
    meet.participants = meet.participants.filter((other) => other === entry || other.id !== entry.id);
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
