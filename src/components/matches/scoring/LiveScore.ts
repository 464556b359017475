/*
 * Opens one set of a match for live scoring and derives from the stores what the scoring screens
 * need: the teams, the rights of the user and the stats. `loader` calls `open`, which fetches the
 * activity if necessary and then loads the given set or creates a new one. The set itself lives in
 * the store; this class keeps only its id, so changes to the store show up through the computed
 * getters. Stat taps go through `stepStat` to the stat service.
 */
import {
  CompetitionMatchStatus,
  CompetitionScoreType,
  CompetitionStatsSummaryFormat,
  CompetitionTeamContextType,
  MeetParticipantTag,
} from 'contract';
import { actionBound, computed, observable, runInAction } from 'mobx';
import { type APIResponse, noReply, nothingToSend } from '~/common/http';
import { Loader } from '~/common/loading';
import { generateUUID, timeout } from '~/common/utilities';
import { matchRoles } from '~/components/competitions/matchRoles';
import stores from '~/stores';
import { CompetitionMatch, CompetitionScore } from '~/stores/competitions';
import { MeetMatch, type MeetParticipant } from '~/stores/meets';
import {
  competitionSides,
  isOneOnOne,
  meetSides,
  type ScoringPlayer,
  type ScoringSides,
} from './players/sides';
import { indexStats } from './stats/statValues';

export interface LiveScoreRoute {
  context: string;
  contextId: string;
  matchId: string;
  /** Without it, an organiser starts a new set. */
  scoreId?: string;
}

/** Milliseconds after which a refresh counts as failed: the match goes on, whatever the connection does. */
const PATIENCE = 3000;

/**
 * Confirmed and not marked as a no-show.
 */
const isPresent = (entry: MeetParticipant) => entry.isConfirm && !entry.isNoShow;

/** One set of a meet's or competition's match while it is being played. */
export class LiveScore {
  readonly meetId: number | undefined;
  readonly competitionId: string | undefined;
  private readonly matchId: string;
  private readonly onCreated?: (scoreId: string) => void;
  /** Fixed, so that a retry after a lost response does not create a second set. */
  private readonly newScoreId = generateUUID();
  /**
   * Undefined until a new set has been created, unless the route names a set.
   */
  @observable private accessor scoreId: string | undefined;
  /**
   * Once true it stays true, so a later failed refresh does not hide the set.
   */
  @observable private accessor isOpened = false;
  /** The stat that waits for a player to be credited with it. */
  @observable accessor statActive: number | null = null;

  /**
   * The stored set counts as cached only after a successful `open`. Before that it may still lack
   * its stats or its starting score.
   */
  readonly loader = new Loader({
    load: () => this.open(),
    cached: () => (this.isOpened ? this.score : undefined),
  });

  constructor(
    { context, contextId, matchId, scoreId }: LiveScoreRoute,
    onCreated?: (scoreId: string) => void,
  ) {
    this.onCreated = onCreated;
    // At most one of the two ids is set, and it decides between meet and competition everywhere
    // below.
    this.meetId = context === 'meet' ? Number(contextId) : undefined;
    this.competitionId = context === 'competition' ? contextId : undefined;
    this.matchId = matchId;
    this.scoreId = scoreId;
  }

  private get meet() {
    return this.meetId ? stores.states.meets.getByMeetId(this.meetId) : undefined;
  }

  get competition() {
    return this.competitionId ? stores.states.competitions.getCompetitionById(this.competitionId) : undefined;
  }

  get sport() {
    return (this.meet ?? this.competition)?.sport;
  }

  /**
   * Undefined until the activity's matches are in the store.
   */
  @computed get match() {
    return stores.services.competitions.score.findMatch(this.matchId, this.meetId, this.competitionId);
  }

  @computed get score() {
    return this.match?.scores.find(({ id }) => id === this.scoreId);
  }

  /**
   * In a competition the role depends on the match as well, so this is false until both are
   * loaded. In a meet the right belongs to the user's own participant entry.
   */
  @computed get isOrganizer(): boolean {
    const { competition, match } = this;
    if (competition && match instanceof CompetitionMatch) return matchRoles(competition, match).isOrganizer;
    return this.meet?.userParticipant?.canManageMatches ?? false;
  }

  get isForfeited(): boolean {
    const { match } = this;
    return match instanceof CompetitionMatch && match.hasForfeit;
  }

  get isCompleted(): boolean {
    return this.match?.status === CompetitionMatchStatus.Completed;
  }

  /**
   * A completed match can still be edited; `loadSet` checks for completion itself before it writes
   * a starting score.
   */
  get canEdit(): boolean {
    return this.isOrganizer && !this.isForfeited;
  }

  /** Everybody on the two teams, whatever their status. */
  @computed get sides() {
    return this.sidesWith(() => true);
  }

  /**
   * Stricter than `candidates`: an excused player is left out here but can still be credited with
   * a stat.
   */
  @computed get rosters() {
    return this.sidesWith((entry) => isPresent(entry) && !entry.tags.includes(MeetParticipantTag.Excused));
  }

  /** Who can be credited with a stat. */
  @computed get candidates() {
    return this.sidesWith(isPresent);
  }

  /**
   * Counts everybody through `sides`, so that an absent partner does not turn a doubles match into
   * a singles match.
   */
  get isSinglePlayerMatch(): boolean {
    return this.sides !== undefined && isOneOnOne(this.sides);
  }

  /**
   * With one player a side there is nobody to choose between. In a meet, the second side must also
   * be a meet team.
   */
  get hasStatPicker(): boolean {
    const { match, sides } = this;
    if (match instanceof MeetMatch && match.team2?.contextType !== CompetitionTeamContextType.MeetTeam)
      return false;
    return this.canEdit && !this.isSinglePlayerMatch && Boolean(sides?.some(({ players }) => players.length));
  }

  /** Separate from `stats`, so that a point does not rebuild the index and re-render the rosters. */
  @computed private get statsSummary() {
    return this.score?.statsSummary;
  }

  @computed get stats() {
    return indexStats(this.sport, this.statsSummary ?? []);
  }

  /**
   * Tapping the selected stat again clears it, and tapping another one replaces it.
   */
  @actionBound onChangeStat(statId: number): void {
    this.statActive = statId === this.statActive ? null : statId;
  }

  /**
   * Credits the waiting stat once and clears it, so the next point needs a new choice. Without a
   * waiting stat nothing is sent.
   */
  @actionBound onSaveStat(participantId: ScoringPlayer['id']): void {
    if (this.statActive !== null) this.stepStat(participantId, this.statActive, 1);
    this.statActive = null;
  }

  /**
   * `diff` is a change, not a new total. Without a set there is nothing to attach it to, so the
   * call is ignored.
   */
  @actionBound stepStat(referenceId: ScoringPlayer['id'], sportStatId: number, diff: number): void {
    const { meetId, competitionId, matchId, scoreId } = this;
    if (!scoreId) return;
    const change = { meetId, competitionId, matchId, scoreId, sportStatId, referenceId, diff };
    stores.services.competitions.stat.saveCompetitionStat(change);
  }

  /**
   * `includes` filters only meets. In a competition `sides`, `rosters` and `candidates` therefore
   * hold the same players.
   */
  private sidesWith(includes: (entry: MeetParticipant) => boolean): ScoringSides | undefined {
    const { meet, competition, match } = this;
    // The swap is stored with the set, so without a set the teams keep their usual places.
    const isSwapped = this.score?.isSwapTeam ?? false;
    if (meet && match instanceof MeetMatch) return meetSides(meet, match, isSwapped, includes);
    if (competition && match instanceof CompetitionMatch)
      return competitionSides(competition, match, isSwapped);
    return undefined;
  }

  /** A success that leaves no set in the store shows as the empty state. */
  private async open(): Promise<APIResponse> {
    // Skips the activity if the match is stored and its set is too, or if no set was asked for.
    const found = this.match && (this.score || !this.scoreId) ? nothingToSend() : await this.loadActivity();
    // A successful load may still lack the match, and then there is nothing to open.
    if (!found.isSuccess || !this.match) return found;
    const response = await (this.scoreId ? this.loadSet(this.scoreId) : this.createSet());
    this.isOpened ||= response.isSuccess;
    return response;
  }

  /**
   * The matches of a meet need a second request, which is only sent if the meet itself has loaded.
   */
  private async loadActivity(): Promise<APIResponse> {
    const { meets, competitions } = stores.services;
    if (this.competitionId) return competitions.competition.loadCompetitionById(this.competitionId);
    const response = await meets.loadMeetById(this.meetId ?? 0, false);
    return response.isSuccess ? meets.matches.loadMeetMatches(this.meetId!) : response;
  }

  private async createSet(): Promise<APIResponse> {
    // Others cannot start a set; for them opening succeeds without one.
    if (!this.isOrganizer) return nothingToSend();
    const { matchId, meetId, competitionId } = this;
    const draft = new CompetitionScore(stores.states, {
      id: this.newScoreId,
      match_id: matchId,
      score_type: CompetitionScoreType.Standard,
      team1_score: 0,
      team2_score: 0,
    });
    const response = await stores.services.competitions.score.createScore(
      draft,
      matchId,
      meetId,
      competitionId,
    );
    // If the response has no model the id stays undefined, so a retry comes back here and sends
    // the same `newScoreId`.
    this.scoreId = response.model?.id;
    if (this.scoreId) this.onCreated?.(this.scoreId);
    return response;
  }

  private async loadSet(scoreId: string): Promise<APIResponse> {
    const { matchId, meetId, competitionId } = this;
    const { score: scores, stat } = stores.services.competitions;
    const load = () => scores.loadCompetitionScoreById(scoreId, matchId, meetId, competitionId);
    // The race does not cancel a slow request, it only stops waiting for it. With a stored set the
    // opening then goes on; without one the missing reply is returned as the result.
    const loaded = await Promise.race([load(), timeout(PATIENCE).then(() => noReply())]);
    const { score } = this;
    // A 404 counts even if a copy is stored, because the set no longer exists on the server.
    if (!score || loaded.status === 404) return loaded;
    // Not awaited, so the stats do not delay the opening and fill in when they arrive.
    void stat.loadStatsSummary({
      matchId,
      meetId,
      competitionId,
      scoreId,
      format: CompetitionStatsSummaryFormat.JSON,
    });

    // After a failed refresh the cached set is shown, but not written: the server may have points by now.
    const isEntered = score.team1Score !== null && score.team2Score !== null;
    // One null score is enough to make the set count as not entered. The starting score is written
    // only after a fresh load, by someone who may edit, and in a match that is not completed.
    if (isEntered || !loaded.isSuccess || !this.canEdit || this.isCompleted) return nothingToSend();
    const response = await scores.initScore(scoreId, score);
    // The code after an `await` runs outside any action, hence `runInAction`. Parsing into the
    // same object keeps the set in the store and its observers intact.
    if (response.isSuccess) runInAction(() => score.parseJson(response.body));
    // Somebody else has begun to score.
    else if (!response.isWorthRetrying) return load();
    return response;
  }
}
