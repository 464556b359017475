import {
  CompetitionParticipantReferenceType,
  type CompetitionParticipantRole,
  type CompetitionParticipantStatus,
  type ExternalReferenceRecord,
} from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime, time } from '~/common/timings';
import { attachModel, type Wire, type WithModel } from '../../base';
import type { Competition } from '../Competition';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
import { CompetitionParticipant } from './CompetitionParticipant';
import { CompetitionParticipantAPI, type Resolution } from './CompetitionParticipantAPI';

/** Manages a competition's participants and their roles. */
export class CompetitionParticipantServices extends CompetitionChangeServices {
  readonly api = new CompetitionParticipantAPI();

  /** Returns the participants in the order of the records. Cached ones keep their identity. */
  @time()
  mergeParticipants(competition: Competition, records: readonly Wire[] = []): CompetitionParticipant[] {
    return runInAction(() => {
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
    if (!competition || (!isReserved && !referenceId)) return this.showNotFound();
    const held = competition.participants.find((entry) => referenceId && entry.referenceId === referenceId);
    if (held) {
      const news = { referenceType, status, role, ...(externalReference && { externalReference }) };
      const copy = new CompetitionParticipant(this.states, held.toJSON());
      return this.update(competition, Object.assign(copy, news, notes && { notes }));
    }
    const wish = {
      reference_type: referenceType,
      reference_id: referenceId ?? null,
      status,
      role,
      external_reference: externalReference,
      notes: notes || null,
    };
    const send = () =>
      this.createOnce(
        draft,
        (requestId) => this.api.addCompetitionParticipant(competitionId, wish, requestId),
        (added) => {
          const entry = new CompetitionParticipant(this.states, { ...added, ...wish });
          return this.api.updateCompetitionParticipant(competitionId, entry);
        },
      );
    return this.change(competition, send, ({ body }) => this.mergeParticipants(competition, [body]));
  }

  /** Takes a changed copy; the response goes into the stored participant. */
  @asyncTime()
  async onUpdateParticipant(
    competitionId: string,
    participant: CompetitionParticipant | null | undefined,
  ): Promise<APIResponse> {
    const competition = this.find(competitionId);
    return participant && competition ? this.update(competition, participant) : this.showNotFound();
  }

  private update(competition: Competition, participant: CompetitionParticipant): Promise<APIResponse> {
    const send = () => this.api.updateCompetitionParticipant(competition.id, participant);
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
    if (!competition || !participant) return this.showNotFound();
    const send = () => this.api.swapParticipant(competitionId, participantId, userId);
    const response = await this.change(competition, send, ({ body }) =>
      this.mergeParticipants(competition, [body]),
    );
    return attachModel(response, () => participant);
  }

  /** Also removes the participant's team memberships. */
  @asyncTime()
  async deleteParticipant(competitionId: string, participantId: string): Promise<APIResponse> {
    const competition = this.find(competitionId);
    if (!competition) return this.showNotFound();
    const send = () => this.api.deleteCompetitionParticipant(competitionId, participantId);
    const response = await this.sendChange(competition, send);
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
    return this.sendChange(competition, () =>
      this.api.resolveCompetitionParticipant(competitionId, userId, resolution),
    );
  }
}
