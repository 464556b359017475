/*
 * Saves who is available for a match or referees it, and carries the server's reply over to the
 * cached match. Both operations look up the competition and the match first, and answer not found
 * without sending anything if either is missing. The request then goes through the inherited
 * change, whose callback gets the reply: the single form updates or appends one entry, the bulk
 * form replaces the match's list.
 */
import type { CompetitionMatchParticipantRecord, CompetitionMatchParticipantStatus } from 'contract';
import type { APIResponse } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { generateUUID } from '~/common/utilities';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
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

  /** Changes only the given values. Not optimistic, because others plan with it. */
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
    // The id is made here for a new entry, because the PUT addresses the entry by its id. An
    // omitted value stays undefined and is not turned into null, so it does not ask for the field
    // to be cleared.
    const request = {
      id: id ?? generateUUID(),
      status: values.status,
      is_referee: values.isReferee,
      competition_team_id: values.competitionTeamId,
      competition_participant_id: values.competitionParticipantId,
    };
    const send = () => this.api.upsertCompetitionMatchParticipant(competitionId, matchId, request);
    return this.change(competition, send, ({ body }) => {
      // A held entry is updated in place, so references to it stay valid.
      const held = match.participants.find((other) => other.id === body.id);
      if (held) held.parseJson(body);
      else match.participants = [...match.participants, new CompetitionMatchParticipant(this.states, body)];
    });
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
      // The reply is taken as the complete list: an entry that is not in it disappears from the
      // match.
      match.participants = body.map((record) => new CompetitionMatchParticipant(this.states, record));
    });
  }
}
