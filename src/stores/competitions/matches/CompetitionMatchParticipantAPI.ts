/*
 * Writes match participant entries to the server with the user's token: a single entry by PUT
 * under its own id, or several of one match by POST.
 */
import type { CompetitionMatchParticipantRecord } from 'contract';
import { path } from '~/common/http';
import { BaseAPI } from '../../base';

type Entry = Partial<CompetitionMatchParticipantRecord>;

export class CompetitionMatchParticipantAPI extends BaseAPI {
  /** Omitted fields are left unchanged. */
  upsertCompetitionMatchParticipant(competitionId: string, matchId: string, entry: Entry & { id: string }) {
    const call = path`/competitions/${competitionId}/matches/${matchId}/participants/${entry.id}`;
    return this.gateway.sendWithToken<CompetitionMatchParticipantRecord>('PUT', call, entry);
  }
  /**
   * The list is wrapped in an object under participants, and the reply is an array of records.
   */
  upsertCompetitionMatchParticipants(competitionId: string, matchId: string, participants: readonly Entry[]) {
    const call = path`/competitions/${competitionId}/matches/${matchId}/participants`;
    return this.gateway.sendWithToken<CompetitionMatchParticipantRecord[]>('POST', call, { participants });
  }
}
