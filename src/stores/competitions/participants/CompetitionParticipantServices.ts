/*
 * Adds, changes, swaps and removes participants, and keeps the cached competition's lists in line
 * with the server. Where a response holds a participant record, `mergeParticipants` puts it into
 * the cached models. Deleting filters the lists itself, and resolving leaves them to the caller's
 * reload. The methods that send requests need a cached competition, and answer with `showNotFound`
 * without one. Several also send the status or team that this device last saw.
 */
import {
  CompetitionParticipantReferenceType,
  type CompetitionParticipantRole,
  type CompetitionParticipantStatus,
  type ExternalReferenceRecord,
} from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime, time } from '~/common/timings';
import { attachModel, changesOf, type DependentFields, type Wire, type WithModel } from '../../base';
import type { Competition } from '../Competition';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
import { CompetitionParticipant } from './CompetitionParticipant';
import {
  CompetitionParticipantAPI,
  type ParticipantValues,
  type Resolution,
} from './CompetitionParticipantAPI';

/**
 * The editable part of a participant, in the names the API uses. `changesOf` works from it, so a
 * field that is missing here, such as `isInvitedByAdmin`, isn't sent by an update.
 */
const participantRequest = (participant: CompetitionParticipant): Wire => ({
  role: participant.role,
  status: participant.status,
  is_admin: participant.isAdmin,
  is_referee: participant.isReferee,
  is_eligible: participant.isEligible,
  is_paid: participant.isPaid,
  notes: participant.notes,
  external_reference: participant.externalReference,
});

/** Whoever gets a role is in, unless they have left since. */
const ROLES_NEED_STATUS: DependentFields = { role: ['status'], is_admin: ['status'], is_referee: ['status'] };

/** Manages a competition's participants and their roles. */
export class CompetitionParticipantServices extends CompetitionChangeServices {
  readonly api = new CompetitionParticipantAPI();

  /** Returns the participants in the order of the records. Cached ones keep their identity. */
  @time()
  mergeParticipants(competition: Competition, records: readonly Wire[] = []): CompetitionParticipant[] {
    // One action covers both the parsed records and the new list, so observers don't react to a
    // half-finished merge.
    return runInAction(() => {
      // A cached participant parses the record and returns itself, so a new one is built only for
      // an unknown id. With A and B cached, records for B and C return B and C, and the
      // competition then lists A, B and C.
      const merged = records.map(
        (record) =>
          competition.getParticipant(record.id)?.parseJson(record) ??
          new CompetitionParticipant(this.states, record),
      );
      // Always assign a new list: an entry's user may have changed, and lookups by user are cached per list.
      competition.participants = [...new Set([...competition.participants, ...merged])];
      return merged;
    });
  }

  /** Updates the existing entry if the user already has one. A reserved spot needs a `draft`. */
  @asyncTime()
  async addParticipant(
    competitionId: string,
    referenceType: CompetitionParticipantReferenceType,
    referenceId: number | null | undefined,
    status: CompetitionParticipantStatus,
    role: CompetitionParticipantRole,
    externalReference?: ExternalReferenceRecord | null,
    notes?: string | null,
    draft: object = {},
  ): Promise<APIResponse> {
    const competition = this.find(competitionId);
    const isReserved = referenceType === CompetitionParticipantReferenceType.Reserved;
    // A user's entry needs an id, and 0 counts as missing. A reserved spot may go without.
    if (!competition || (!isReserved && !referenceId)) return this.showNotFound();
    // The check for an id matters for reserved spots: with null on both sides, a new spot would
    // match an existing one and overwrite it.
    const held = competition.participants.find((entry) => referenceId && entry.referenceId === referenceId);
    const isOwn = !isReserved && referenceId === this.states.user.userId;
    // For somebody else this is false, and spreading false adds no field. For the user's own
    // entry, null says that no team was seen.
    const seenTeam = isOwn && { seen_team_id: competition.userTeam?.id ?? null };
    if (held) {
      const seen = { seen_status: held.status, ...seenTeam };
      // Empty notes are left out here, so the notes of the existing entry survive. A new entry
      // sends null for them instead.
      return this.update(competition, held.id, { role, status, ...(notes && { notes }), ...seen });
    }
    const wish = {
      reference_type: referenceType,
      reference_id: referenceId ?? null,
      status,
      role,
      external_reference: externalReference,
      notes: notes || null,
      ...seenTeam,
    };
    // The default `draft` is a new object for each call, so two calls share one only if the caller
    // passes the same object again.
    const send = () =>
      this.createOnce(
        draft,
        (requestId) => this.api.addCompetitionParticipant(competitionId, wish, requestId),
        ({ id }) =>
          this.api.updateCompetitionParticipant(competitionId, id, { external_reference: externalReference }),
      );
    return this.change(competition, send, ({ body }) => this.mergeParticipants(competition, [body]));
  }

  /**
   * Takes a changed copy, of which only the changes are sent if it is an editable one. The response goes into the stored
   * participant.
   */
  @asyncTime()
  async onUpdateParticipant(
    competitionId: string,
    participant: CompetitionParticipant | null | undefined,
  ): Promise<APIResponse> {
    const competition = this.find(competitionId);
    if (!participant || !competition) return this.showNotFound();
    const values: ParticipantValues = changesOf(participant, participantRequest, ROLES_NEED_STATUS);
    const held = competition.getParticipant(participant.id);
    // The stored participant still has the status from before the edit. If it is Requested and the
    // copy says Approved, `status` is Approved and `seen_status` is Requested. If the stored
    // participant itself was edited, its earlier status is gone, so none is sent.
    if ('status' in values && held !== participant) values.seen_status = held?.status;
    return this.update(competition, participant.id, values);
  }

  /**
   * Shared by adding and editing. The caller has already found the competition and added what the
   * user saw. The record in the response is merged, so the cached model shows what the server kept
   * rather than what was asked for.
   */
  private update(
    competition: Competition,
    participantId: string,
    values: ParticipantValues,
  ): Promise<APIResponse> {
    const send = () => this.api.updateCompetitionParticipant(competition.id, participantId, values);
    return this.change(competition, send, ({ body }) => this.mergeParticipants(competition, [body]));
  }

  /** Gives a reserved spot to a user. */
  @asyncTime()
  async swapParticipant(
    competitionId: string,
    participantId: string,
    userId: number,
  ): Promise<WithModel<CompetitionParticipant>> {
    const competition = this.find(competitionId);
    const participant = competition?.getParticipant(participantId);
    // The spot must be cached too, since its model is what the caller gets back.
    if (!competition || !participant) return this.showNotFound();
    const send = () => this.api.swapParticipant(competitionId, participantId, userId);
    const response = await this.change(competition, send, ({ body }) =>
      this.mergeParticipants(competition, [body]),
    );
    // The merge updates this same model when the returned record has its id, so references to the
    // spot now show the new user.
    return attachModel(response, () => participant);
  }

  /** Also removes the participant's team memberships. */
  @asyncTime()
  async deleteParticipant(competitionId: string, participantId: string): Promise<APIResponse> {
    const competition = this.find(competitionId);
    if (!competition) return this.showNotFound();
    // Read before the request, so it is what the user saw when deleting. It is undefined if the
    // participant isn't cached, and the request is sent all the same.
    const seen = competition.getParticipant(participantId)?.status;
    const send = () => this.api.deleteCompetitionParticipant(competitionId, participantId, seen);
    const response = await this.sendChange(competition, send);
    // Both lists change in one action, so no observer finds a team membership whose participant is
    // already gone. After a failure neither list is touched.
    if (response.isSuccess)
      runInAction(() => {
        competition.participants = competition.participants.filter(({ id }) => id !== participantId);
        competition.teamMembers = competition.teamMembers.filter(
          (member) => member.competitionParticipantId !== participantId,
        );
      });
    return response;
  }

  /** Makes a user a participant, a team member or an admin. The caller must then reload the competition. */
  async resolveParticipant(
    competitionId: string,
    userId: number,
    resolution: Resolution,
  ): Promise<APIResponse> {
    const competition = this.find(competitionId);
    if (!competition) return this.showNotFound();
    // Nothing from the response is merged here, so the cached participants and teams may still
    // show the old state when this returns.
    return this.sendChange(competition, () =>
      this.api.resolveCompetitionParticipant(competitionId, userId, resolution),
    );
  }
}
