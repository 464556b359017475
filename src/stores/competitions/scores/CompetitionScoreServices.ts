import type { CompetitionMatchStatus, CompetitionScoreRecord } from 'contract';
import { runInAction } from 'mobx';
import { type APIResponse, noReply, notFound } from '~/common/http';
import i18n from '~/common/i18n';
import { asyncTime } from '~/common/timings';
import { generateUUID } from '~/common/utilities';
import { appState } from '~/platform/app-state';
import { attachModel, type Wire, type WithModel, type WriteOptions } from '../../base';
import type { MeetMatch } from '../../meets/matches/MeetMatch';
import { MeetMatchScore } from '../../meets/matches/MeetMatchScore';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
import { CompetitionMatch } from '../matches/CompetitionMatch';
import { CompetitionScore } from './CompetitionScore';
import { ScoreAPI, type ScoreRecord } from './ScoreAPI';
import { ATTEMPTS, ScoreEntry, type ScoreSet, type UnsentPoints } from './ScoreEntry';

type MeetId = number | null | undefined;
type CompetitionId = string | null | undefined;

interface PointsOptions extends WriteOptions {
  /** Sent with a set, though not part of it. */
  alongside?: {
    /** What the points were counted from, or for a new set the ids of those that the match had. */
    seen?: Wire | readonly string[];
    /** Completes a meet's match together with its points. */
    status?: CompetitionMatchStatus;
  };
}

/** Operations on the sets of competition and meet matches. If a meet id is given, the match is a meet's. */
export class CompetitionScoreServices extends CompetitionChangeServices {
  readonly api = new ScoreAPI();
  /** One entry for each set whose score was changed on this device. */
  private readonly entries = new Map<ScoreSet, ScoreEntry>();

  /** Send pending points when the app leaves the foreground, as it often does right after the last point. */
  override async init(): Promise<void> {
    appState.listen((phase) => phase !== 'active' && void this.deliverAll());
    this.whenOnline(() => this.sendUnsent());
  }

  /** Refreshes a cached set before scoring starts on this device. */
  @asyncTime()
  async loadCompetitionScoreById(
    scoreId: string,
    matchId: string,
    meetId?: MeetId,
    competitionId?: CompetitionId,
  ): Promise<WithModel<ScoreSet>> {
    const isHeld = () =>
      this.findMatch(matchId, meetId, competitionId)?.scores.find(({ id }) => id === scoreId);
    if (!isHeld()) return notFound();
    const { responses } = this.states.competitions;
    // If it can't be refreshed, points are counted from what the device knows.
    this.keep(isHeld()!, true);
    const asked = responses.startRequest();
    return attachModel(await this.api.getScore(scoreId), ([record]) => {
      const score = isHeld();
      if (!record || !score) return undefined;
      // A point that arrived live meanwhile is newer.
      if (!responses.isStale(scoreId, asked)) runInAction(() => score.parseJson(record));
      this.keep(score, true);
      return score;
    });
  }

  /** Adds a set to a cached match. */
  @asyncTime()
  async createScore(
    score: ScoreSet,
    matchId: string,
    meetId?: MeetId,
    competitionId?: CompetitionId,
    options?: PointsOptions,
  ): Promise<WithModel<ScoreSet>> {
    const match = this.findMatch(matchId, meetId, competitionId);
    if (!match) return this.showNotFound(options);
    const id = score.id || generateUUID();
    const request = { ...score.toJSON(), id, match_id: matchId, ...options?.alongside };
    const competition = meetId ? undefined : this.find(competitionId);
    const response = await this.sendChange(competition, () => this.api.createScore(request), options);
    return attachModel(response, (record) =>
      runInAction(() => {
        const created = this.takeScore(match, record, score.id || undefined);
        this.keep(created, true);
        return created;
      }),
    );
  }

  /**
   * Sends 0 for a side without points. The caller merges the response. A refusal shows no error: somebody else has begun
   * to score, and the user hasn't changed anything.
   */
  async initScore(scoreId: string, score: ScoreSet): Promise<APIResponse<ScoreRecord>> {
    const { team1Score, team2Score } = score;
    const seen = { team1_score: team1Score, team2_score: team2Score };
    const points = { team1_score: team1Score ?? 0, team2_score: team2Score ?? 0 };
    const response = await this.api.updateScore(scoreId, { ...points, seen });
    return this.showFailure(response, { silent: !response.isWorthRetrying });
  }

  /** Call after each change to a cached set. The save is debounced, and retried until it succeeds. */
  updateScore(_scoreId: string, score: ScoreSet): void {
    forgetHash(score);
    this.keep(score).enter();
  }

  /** Sends the fields of `change` immediately: a new instance has only those that were set on it. */
  async _updateScore(
    scoreId: string,
    score: ScoreSet,
    change = score,
    options?: PointsOptions,
  ): Promise<APIResponse> {
    const values = change.toJSON();
    for (let attempt = 1; ; attempt += 1) {
      const response = await this.api.updateScore(scoreId, { ...values, ...options?.alongside });
      if (response.isSuccess) this.entries.get(score)?.confirmSaved(values);
      if (response.isSuccess || response.isOutdated) return response;
      if (attempt === ATTEMPTS) return this.showFailure(response, options);
    }
  }

  /** Sends who plays for these sides. The response has the set with the line-up that the server kept. */
  async updateScoreParticipants(
    scoreId: string,
    score: CompetitionScore,
    teamNumbers: readonly number[] = [1, 2],
  ): Promise<APIResponse<CompetitionScoreRecord>> {
    const lineUp = { ...score.toJSON(), team_numbers: teamNumbers };
    return this.showFailure(await this.api.updateScoreParticipants(scoreId, lineUp));
  }

  /** Removes the set optimistically, with rollback on failure. */
  @asyncTime()
  async deleteScore(
    scoreId: string,
    meetId?: MeetId,
    competitionId?: CompetitionId,
    matchId?: string,
    options?: WriteOptions,
  ): Promise<APIResponse> {
    const match = matchId === undefined ? undefined : this.findMatch(matchId, meetId, competitionId);
    const score = match?.scores.find(({ id }) => id === scoreId);
    const others = () => match?.scores.filter(({ id }) => id !== scoreId) ?? [];
    runInAction(() => match && setScores(match, others()));
    const competition = meetId ? undefined : this.find(competitionId);
    const response = await this.sendChange(competition, () => this.api.deleteScore(scoreId), options);
    if (!response.isSuccess && !response.isOutdated && match && score)
      runInAction(() => setScores(match, [...others(), score]));
    return response;
  }

  /** Sends the pending points of these sets. False if some could not be saved. */
  async deliver(scores: readonly ScoreSet[]): Promise<boolean> {
    const arrived = await Promise.all(scores.map((score) => this.entries.get(score)?.deliver() ?? true));
    return !arrived.includes(false);
  }

  /** Sends the points that the server didn't have when the app was closed. Sets on this device show them until then. */
  async sendUnsent(): Promise<void> {
    const { competitions, meets, unsent } = this.states;
    const all = unsent.all<UnsentPoints>('setPoints');
    const ids = new Set(all.map(([id]) => id));
    const events = ids.size ? [...competitions.competitions, ...meets.meets] : [];
    const sets = events.flatMap(({ matches }) => [...matches]).flatMap(({ scores }) => [...scores]);
    for (const set of sets) if (ids.has(set.id)) this.keep(set, true);
    // Those of an open set are sent by its entry.
    const open = new Set([...this.entries.keys()].map(({ id }) => id));
    const waiting = all.filter(([id]) => !open.has(id));
    await Promise.all(
      waiting.map(async ([id, change]) => {
        const response = await this.api.updateScore(id, requestOf(change));
        // The set was opened meanwhile, or the user has signed out.
        if (unsent.get('setPoints', id) !== change || response.isWorthRetrying) return;
        unsent.drop('setPoints', id);
        if (!response.isSuccess) this.services.app.ui.indicateError(i18n.s('matches:score_refused'));
      }),
    );
  }

  /** Sends all pending points, including those that failed earlier. */
  async deliverAll(): Promise<void> {
    await Promise.all([...this.entries.values()].map((entry) => entry.deliver()));
  }

  /**
   * Merges a set from the server into a match. `localId` is the temporary id that it may have had locally.
   */
  takeScore(match: MeetMatch | CompetitionMatch, record: Wire, localId: string = record.id): ScoreSet {
    const find = (id: string) => match.scores.find((other) => other.id === id);
    const held = find(localId) ?? find(record.id);
    const score = held?.parseJson(record) ?? this.build(match, record);
    // A live update may have added the set before the response arrived.
    const others = match.scores.filter((other) => other === score || other.id !== record.id);
    if (!held || others.length < match.scores.length) setScores(match, held ? others : [...others, score]);
    return score;
  }

  private build(match: MeetMatch | CompetitionMatch, record: Wire): ScoreSet {
    return match instanceof CompetitionMatch
      ? new CompetitionScore(this.states, record, match)
      : new MeetMatchScore(this.states, record);
  }

  findMatch(
    matchId: string,
    meetId?: MeetId,
    competitionId?: CompetitionId,
  ): MeetMatch | CompetitionMatch | undefined {
    const matches: readonly (MeetMatch | CompetitionMatch)[] | undefined = meetId
      ? this.states.meets.getByMeetId(meetId)?.matches
      : this.find(competitionId)?.matches;
    return matches?.find(({ id }) => id === matchId);
  }

  private keep(score: ScoreSet, isKnown = false): ScoreEntry {
    const held = this.entries.get(score);
    if (held) return held;
    const { userId } = this.states.user;
    const whileSignedIn = async <Body>(send: () => Promise<APIResponse<Body>>) =>
      this.states.user.userId === userId ? send() : noReply({ isOutdated: true });
    const line = {
      teams: () => {
        const match = score instanceof CompetitionScore ? score.match : undefined;
        return match ? { team1_id: match.team1Id, team2_id: match.team2Id } : {};
      },
      send: (change: UnsentPoints) => whileSignedIn(() => this.api.updateScore(score.id, requestOf(change))),
      keep: (change: UnsentPoints | null) => {
        if (this.states.user.userId !== userId) return;
        if (change) this.states.unsent.keep('setPoints', score.id, change);
        else this.states.unsent.drop('setPoints', score.id);
      },
      ask: () => whileSignedIn(() => this.api.getScore(score.id)),
      onDifference: () => forgetHash(score),
      onFailure: (isRefused: boolean) =>
        this.services.app.ui.indicateError(
          i18n.s(isRefused ? 'matches:score_refused' : 'matches:score_unsaved'),
        ),
    };
    const entry = new ScoreEntry(score, line, isKnown);
    this.entries.set(score, entry);
    const unsent = this.states.unsent.get<UnsentPoints>('setPoints', score.id);
    if (isKnown && unsent) entry.resume(unsent);
    return entry;
  }
}

const requestOf = ({ points, seen }: UnsentPoints) => ({ ...points, seen });

/** Clears the hash, so that the offline copy is not taken as up to date if the app closes now. */
function forgetHash(score: ScoreSet): void {
  const competition = score instanceof CompetitionScore && score.match?.reference;
  if (competition) competition.hash = '';
}

/** Competition and meet matches have different set types, hence the cast. */
function setScores(match: MeetMatch | CompetitionMatch, scores: readonly ScoreSet[]): void {
  match.scores = scores as readonly never[];
}
