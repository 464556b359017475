import type { CompetitionMatchParticipantRecord, CompetitionMatchParticipantStatus } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { generateUUID } from '~/common/utilities';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
import type { CompetitionMatch } from './CompetitionMatch';
import { CompetitionMatchParticipant } from './CompetitionMatchParticipant';
import { CompetitionMatchParticipantAPI } from './CompetitionMatchParticipantAPI';

/** The availability or referee role of a participant or a whole team in one match. */
export interface MatchParticipantValues {
  competitionParticipantId?: string | null;
  competitionTeamId?: string | null;
  status?: CompetitionMatchParticipantStatus;
  isReferee?: boolean;
}

/** Player availability and referees of matches. */
export class CompetitionMatchParticipantServices extends CompetitionChangeServices {
  readonly api = new CompetitionMatchParticipantAPI();

  /** An optimistic update. */
  @asyncTime()
  async onUpsertCompetitionMatchParticipant(
    competitionId: string,
    matchId: string,
    id: string | null | undefined,
    values: MatchParticipantValues,
  ): Promise<APIResponse> {
    const competition = this.find(competitionId);
    const match = competition?.matches.find((other) => other.id === matchId);
    if (!match) return this.showNotFound();
    const entry = match.participants.find((other) => other.id === id) ?? this.add(match, values);
    const request = {
      id: entry.id,
      status: values.status,
      is_referee: values.isReferee,
      competition_team_id: values.competitionTeamId,
      competition_participant_id: values.competitionParticipantId,
    };
    const send = () => this.api.upsertCompetitionMatchParticipant(competitionId, matchId, request);
    return this.optimistic(entry, values, () => this.sendChange(competition, send), {
      silent: true,
      merge: ({ body }) => entry.parseJson(body),
    });
  }

  /** The entry has its owner from the start, because lookups by participant are cached per list. */
  private add(match: CompetitionMatch, values: MatchParticipantValues): CompetitionMatchParticipant {
    const entry = new CompetitionMatchParticipant(this.states, {
      id: generateUUID(),
      match_id: match.id,
      competition_participant_id: values.competitionParticipantId,
      competition_team_id: values.competitionTeamId,
    });
    runInAction(() => (match.participants = [...match.participants, entry]));
    return entry;
  }

  /** Updates several entries in one request. */
  @asyncTime()
  async onUpsertCompetitionMatchParticipants(
    competitionId: string,
    matchId: string,
    participants: readonly Partial<CompetitionMatchParticipantRecord>[],
  ): Promise<APIResponse> {
    const competition = this.find(competitionId);
    const match = competition?.matches.find(({ id }) => id === matchId);
    if (!match) return this.showNotFound();
    const send = () => this.api.upsertCompetitionMatchParticipants(competitionId, matchId, participants);
    return this.change(competition, send, ({ body }) => {
      match.participants = body.map((record) => new CompetitionMatchParticipant(this.states, record));
    });
  }
}
