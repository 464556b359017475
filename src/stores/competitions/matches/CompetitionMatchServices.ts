/*
 * Sends the operations on matches through MatchAPI and brings the cached competition in line with
 * the replies. Loads note when they were asked before the request goes out, so that an outdated
 * reply is not applied over newer data. Most writes go through the inherited sendChange or change
 * and reload the competition after a success, because changing one match can affect others. Some
 * wait for that reload, while others start it and return the response at once.
 */
import {
  type CompetitionFormat,
  type CompetitionMatchRecord,
  CompetitionMatchStatus,
  type CompetitionMatchTeamStatus,
  type CompetitionStage,
  isInBracket,
} from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, noReply, type RenderedImage } from '~/common/http';
import { asyncTime } from '~/common/timings';
import { attachModel, attachModels, changesOf, type Wire, type WithModel, type WithModels } from '../../base';
import type { WriteOptions } from '../../base';
import type { Competition } from '../Competition';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
import { formatRecord } from '../competitionRequest';
import type { CompetitionTeam } from '../teams/CompetitionTeam';
import { CompetitionMatch } from './CompetitionMatch';
import { CompetitionMatchParticipantServices } from './CompetitionMatchParticipantServices';
import { followingMatches } from './followingMatches';
import { MatchAPI, type MatchChanges } from './MatchAPI';

/**
 * The values of a match that editing can change, under the names of the record. Saving an editable
 * copy sends those that changed, while createCompetitionMatch sends all of them.
 */
const editedValues = ({ name, notes, team1Id, team2Id }: CompetitionMatch): MatchChanges => ({
  name,
  notes,
  team1_id: team1Id,
  team2_id: team2Id,
});

/** The organisers' operations on matches. The server generates the draw and advances the winners. */
export class CompetitionMatchServices extends CompetitionChangeServices {
  readonly api = new MatchAPI();
  /**
   * Gets the same services and states, so both work on the same cached competitions.
   */
  readonly participant = new CompetitionMatchParticipantServices(this.services, this.states);

  @asyncTime()
  async loadCompetitionMatches(competitionId: string): Promise<WithModels<CompetitionMatch>> {
    // Has to be taken before the request is sent, because take judges the age of the reply by it.
    const asked = this.states.competitions.responses.startRequest();
    return attachModels(await this.api.getCompetitionMatches(competitionId), (matches) => {
      const competition = this.find(competitionId);
      // These matches have no owning competition, so their team1 and team2 come from the teams
      // embedded in the records.
      if (!competition) return matches.map((record) => new CompetitionMatch(this.states, record));
      this.services.competitions.take([{ id: competitionId, matches }], asked);
      // Read back from the competition, so the caller gets the cached models and not separate ones
      // built from the reply.
      return [...competition.matches];
    });
  }

  /** Loads a match into its competition. There is no `model` unless the competition is cached. */
  @asyncTime()
  async loadMatchById(matchId: string): Promise<WithModel<CompetitionMatch, CompetitionMatchRecord>> {
    const { responses } = this.states.competitions;
    const asked = responses.startRequest();
    return attachModel(await this.api.getMatchById(matchId), (record) => {
      const competition = this.find(record.competition_id);
      if (!competition) return undefined;
      // A write in flight ends with a reload of the whole competition.
      if (!responses.defers(competition.id)) {
        // An outdated reply is dropped and the match is asked for again in the background. The
        // caller gets the match as it is held now.
        if (responses.isStale(competition.id, asked) || responses.isMatchStale(matchId, asked))
          void this.loadMatchById(matchId);
        else {
          // Notes the time of the request, not of the reply, so that later checks with
          // isMatchStale can take this load into account.
          responses.acceptMatch(matchId, asked);
          runInAction(() => this.merge(competition, record));
        }
      }
      // Undefined if the reply was not merged and the competition does not hold the match yet.
      return competition.matches.find(({ id }) => id === matchId);
    });
  }

  /**
   * Updates a held match in place, or appends a new one with the competition as its owner, through
   * which it finds its teams and default start. Call it inside an action, because it changes
   * observable state.
   */
  private merge(competition: Competition, record: Wire): void {
    competition.hash = '';
    const held = competition.matches.find(({ id }) => id === record.id);
    if (held) held.parseJson(record);
    else
      competition.matches = [...competition.matches, new CompetitionMatch(this.states, record, competition)];
  }

  /** The image that the server renders of a match. */
  @asyncTime()
  async loadMatchImage(matchId: string): Promise<WithModel<RenderedImage>> {
    const response = await this.api.getMatchImageById(matchId);
    return attachModel(response, (body) => body);
  }

  /** Creates a match manually. The response body is the match. */
  @asyncTime()
  async createCompetitionMatch(
    name: string | null,
    meetId: number | null,
    competitionId: string,
    team1: CompetitionTeam | null | undefined,
    team2: CompetitionTeam | null | undefined,
    stage: CompetitionStage,
    options?: WriteOptions,
  ): Promise<APIResponse<CompetitionMatchRecord>> {
    const match = { name, meet_id: meetId, competition_id: competitionId, team1, team2, stage };
    const send = () =>
      this.createOnce(
        options?.draft ?? match,
        (requestId) => this.api.createCompetitionMatch(match, requestId),
        async (created) => {
          // For a match that was created already, this call's name and teams are laid over it and
          // sent as an update. A missing team becomes null, which clears an earlier choice, where
          // undefined would leave it unchanged.
          const record = { ...created, name, team1_id: team1?.id ?? null, team2_id: team2?.id ?? null };
          const saved = new CompetitionMatch(this.states, record);
          const values = editedValues(saved);
          const response = await this.api.updateCompetitionMatch(competitionId, saved.id, values);
          // The update declares no match as its body, so the record is put in its place to give
          // callers the same kind of response either way.
          return response.withBody(() => record);
        },
      );
    const response = await this.sendChange(this.find(competitionId), send, options);
    if (response.isSuccess) await this.reload(competitionId);
    return response;
  }

  /** Saves what was changed in an editable copy: name, notes, and the teams of a manually created match. */
  @asyncTime()
  async saveCompetitionMatch(
    competitionId: string,
    match: CompetitionMatch,
    reload = true,
  ): Promise<APIResponse> {
    // The changes are worked out when the request is sent, not when this method is called. With
    // reload set to false, a caller can save several matches and reload once afterwards.
    return this.changeMatches(
      competitionId,
      () => this.api.updateCompetitionMatch(competitionId, match.id, changesOf(match, editedValues)),
      reload,
    );
  }

  /** Sets or clears the start or the court, optimistically. */
  @asyncTime()
  async scheduleMatch(
    competitionId: string,
    match: CompetitionMatch,
    values: Partial<Pick<CompetitionMatch, 'startDateTime' | 'sublocationIdx'>>,
  ): Promise<APIResponse> {
    // The model names serve the optimistic change and the record names the request. A key missing
    // from values becomes undefined and is left unchanged, while null clears it. For example, {
    // sublocationIdx: 0 } moves the match to the first court and keeps its start.
    const { startDateTime: start_datetime, sublocationIdx: sublocation_idx } = values;
    const changes = { start_datetime, sublocation_idx };
    const send = () =>
      this.changeMatches(competitionId, () =>
        this.api.updateCompetitionMatch(competitionId, match.id, changes),
      );
    return this.optimistic<CompetitionMatch, unknown>(match, values, send, { silent: true });
  }

  /** Sets or undoes a side's forfeit. A side whose status is omitted is left unchanged. */
  @asyncTime()
  async toggleForfeitMatch(
    competitionId: string,
    matchId: string,
    team1Status?: CompetitionMatchTeamStatus,
    team2Status?: CompetitionMatchTeamStatus,
  ): Promise<APIResponse> {
    return this.changeMatches(competitionId, () =>
      this.api.toggleForfeitMatch(competitionId, matchId, team1Status, team2Status),
    );
  }

  /** Excludes a generated match from play, or restores it. */
  @asyncTime()
  async toggleRemoval(competitionId: string, matchId: string, isRemoved: boolean): Promise<APIResponse> {
    return this.changeMatches(competitionId, () => this.api.toggleRemoval(competitionId, matchId, isRemoved));
  }

  /** Finalises a match once all local points are saved, or reopens it with the matches that depend on it. */
  @asyncTime()
  async toggleFinalization(
    competitionId: string,
    matchId: string,
    isFinalized: boolean,
  ): Promise<APIResponse> {
    const competition = this.find(competitionId);
    const match = competition?.matches.find(({ id }) => id === matchId);
    const { score } = this.services.competitions;
    // Finalising waits for the points, so that the match is not closed while some exist only
    // locally. If they cannot be delivered, the method ends with a failure and sends no
    // finalisation. Reopening skips this step.
    if (match && isFinalized && !(await score.deliver(match.scores))) return this.showFailure(noReply());

    const send = () => this.api.toggleFinalization(competitionId, matchId, isFinalized);
    const response = await this.sendChange(competition, send);
    if (!response.isSuccess || !competition || !match) return response;
    const { Completed, Pending } = CompetitionMatchStatus;
    // Set here because the reload below is not awaited, and isCompleted and UIResult depend on the
    // status.
    runInAction(() => (match.status = isFinalized ? Completed : Pending));
    // Reopening a bracket match puts its winner in doubt, and with it the results of the matches
    // that follow. The winner of match 3, for instance, plays in match 2 of the next round, as 3 /
    // 2 is rounded up. A later match is reset only if one of its sets has a score; 0 counts as
    // one, null does not. These resets skip their own reload, because one for the whole
    // competition follows.
    if (!isFinalized && isInBracket(match, { draw_format: competition.drawFormat }))
      for (const later of followingMatches(competition, match))
        if (later.scores.some(({ team1Score, team2Score }) => team1Score !== null || team2Score !== null))
          void this.resetCompetitionMatch(competitionId, later.id, false);
    void this.reload(competitionId);
    return response;
  }

  /** Sends the format as it was set on the competition. */
  @asyncTime()
  async saveCompetitionMatchFormat(
    competition: Competition,
    format: Partial<CompetitionFormat> = formatRecord(competition),
    options?: WriteOptions,
  ): Promise<APIResponse> {
    const send = () => this.api.updateCompetitionMatchFormat(competition.id, format);
    // The competition passed in may be an edited copy, so the cached one is looked up by id. The
    // reply is a competition record and is merged directly, without a reload.
    return this.change(this.find(competition.id), send, ({ body }) => this.mergeResponse(body), options);
  }

  /** Shows the draw to everybody before the start. */
  @asyncTime()
  async updateCompetitionRevealDraw(competitionId: string, revealDraw: boolean): Promise<APIResponse> {
    const held = this.find(competitionId);
    // The new value is set on the cached competition, so without one nothing is sent.
    if (!held) return this.showNotFound();
    const send = () => this.api.updateCompetitionRevealDraw(competitionId, revealDraw);
    return this.changeAtOnce(held, held, { revealDraw }, send);
  }

  /**
   * Works like updateCompetitionRevealDraw, for the manualSeeding flag.
   */
  @asyncTime()
  async updateCompetitionManualSeeding(competitionId: string, manualSeeding: boolean): Promise<APIResponse> {
    const held = this.find(competitionId);
    if (!held) return this.showNotFound();
    const send = () => this.api.updateCompetitionManualSeeding(competitionId, manualSeeding);
    return this.changeAtOnce(held, held, { manualSeeding }, send);
  }

  /** Deletes and regenerates all matches. */
  @asyncTime()
  async resetCompetitionMatches(competitionId: string): Promise<APIResponse> {
    const held = this.find(competitionId);
    const response = await this.sendChange(held, () => this.api.resetCompetitionMatches(competitionId));
    // The held matches are out of date once the draw is regenerated, so the caller waits for the
    // new ones.
    if (response.isSuccess) await this.reload(competitionId);
    return response;
  }

  /** Clears scores and statistics of one match. */
  @asyncTime()
  async resetCompetitionMatch(competitionId: string, matchId: string, reload = true): Promise<APIResponse> {
    const send = () => this.api.resetCompetitionMatch(competitionId, matchId);
    const competition = this.find(competitionId);
    const response = await this.change(competition, send, () => {
      // The reload updates the scores but not the stats, so clear them here.
      const match = competition?.matches.find(({ id }) => id === matchId);
      // A match keeps statistics apart from those of its sets, so both are emptied. If the match
      // is not cached, the loop has nothing to go through.
      for (const counted of match ? [match, ...match.scores] : []) counted.statsSummary = [];
    });
    // toggleFinalization passes false, because it reloads once itself after starting its resets.
    if (response.isSuccess && reload) await this.reload(competitionId);
    return response;
  }

  /** Only manually created matches can be deleted. */
  @asyncTime()
  async deleteCompetitionMatch(matchId: string, competitionId: string): Promise<APIResponse> {
    const competition = this.find(competitionId);
    if (!competition) return this.showNotFound();
    const response = await this.sendChange(competition, () => this.api.deleteCompetitionMatch(matchId));
    if (!response.isSuccess) return response;
    // Taken out here because the reload is not awaited, and the match would otherwise stay listed
    // until it finishes.
    runInAction(() => (competition.matches = competition.matches.filter(({ id }) => id !== matchId)));
    void this.reload(competitionId);
    return response;
  }

  /**
   * The shared path of writes that need only a request and a reload. The reload is not awaited, so
   * the response arrives before the cached matches are up to date.
   */
  private async changeMatches(
    competitionId: string,
    send: () => Promise<APIResponse>,
    reload = true,
  ): Promise<APIResponse> {
    const response = await this.sendChange(this.find(competitionId), send);
    if (response.isSuccess && reload) void this.reload(competitionId);
    return response;
  }
}
