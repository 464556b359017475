import { DUPRIntegrationStatus, DUPRMatchType, GroupIntegrationType, UserPermissions } from 'contract';
import { actionBound, computed, observable, observableRef, runInAction } from 'mobx';
import { type APIResponse, nothingToSend } from '~/common/http';
import { Loader } from '~/common/loading';
import { getCurrentTimestamp } from '~/common/time';
import { AsyncAction } from '~/components/forms';
import { duprSubmissionOf } from '~/components/matches/duprSubmission';
import stores from '~/stores';
import type { DUPRRating } from '~/stores/dupr';
import type { MatchSummary } from '~/stores/statistics';
import { type Eligibility, inPlayingOrder, splitMatches } from './matchLists';
import { competitionRows, meetRows, type PlayerRow } from './playerRows';

/** The matches of one meet or competition, and their submission to DUPR. */
export class ActivityManagerModel {
  private readonly context: string;
  private readonly contextId: string;

  /** Undefined until they have loaded once. A later failure keeps what was loaded. */
  @observableRef accessor matchSummaries: readonly MatchSummary[] | undefined = undefined;
  @observableRef accessor eligibility: Eligibility | undefined = undefined;
  @observableRef accessor ratings: ReadonlyMap<number, DUPRRating> | undefined = undefined;
  /** Undefined until the matches tab first shows. */
  @observableRef private accessor chosenIds: ReadonlySet<string> | undefined = undefined;
  /** Accepted in this session, which holds even if the reload afterwards fails. */
  @observableRef private accessor acceptedIds: readonly string[] = [];

  @observable accessor showConfirmSubmit = false;
  @observable accessor splitSets = false;
  @observable accessor scoringType: DUPRMatchType = DUPRMatchType.SideOut;
  /** The result of the last submission, until the user dismisses it. */
  @observable accessor result: 'success' | 'mixed' | null = null;

  private forcesGeneration = false;
  private newestLoad = 0;

  readonly loader = new Loader({
    load: () => this.load(),
    cached: () => (this.matchSummaries && this.eligibility ? this.activity : undefined),
  });

  constructor(context: string, contextId: string) {
    this.context = context;
    this.contextId = contextId;
  }

  private get meet() {
    return this.context === 'meet' ? stores.states.meets.getByMeetId(Number(this.contextId)) : undefined;
  }

  private get competition() {
    return this.context === 'competition'
      ? stores.states.competitions.getCompetitionById(this.contextId)
      : undefined;
  }

  get activity() {
    return this.meet ?? this.competition;
  }

  get group() {
    return this.meet?.groupRef ?? this.competition?.referenceGroup;
  }

  get duprClubId() {
    const link = this.group?.integrations.find(
      ({ type, externalId }) => type === GroupIntegrationType.DUPR && externalId,
    );
    return link?.externalId;
  }

  @computed get participants(): PlayerRow[] {
    const { meet, competition } = this;
    if (meet) return meetRows(meet);
    return competition ? competitionRows(competition) : [];
  }

  private get matches() {
    return [...(this.activity?.matches ?? [])];
  }

  @computed get lists() {
    const live = this.matches.filter(duprSubmissionOf).map(({ matchId }) => matchId);
    return splitMatches(
      this.matchSummaries ?? [],
      this.eligibility ?? new Map(),
      new Set([...live, ...this.acceptedIds]),
    );
  }

  /** Leaves out what somebody else has submitted since it was chosen. */
  @computed get selectedMatchIds(): ReadonlySet<string> {
    return new Set(this.lists.pending.map(({ matchId }) => matchId).filter((id) => this.chosenIds?.has(id)));
  }

  /** Sets can be submitted one by one only where they record who played. */
  get hasBasis(): boolean {
    const sets = this.matchSummaries?.flatMap(({ scores }) => scores) ?? [];
    return sets.some(({ team1Players, team2Players }) => team1Players.length + team2Players.length > 0);
  }

  get invalidContext(): 'past_matches' | null {
    return this.meet && this.meet.startDateTime > getCurrentTimestamp() ? 'past_matches' : null;
  }

  get submissionPermission(): 'request' | 'granted' | 'non-admin' {
    const { permissions } = stores.states.user;
    if (!permissions.includes(UserPermissions.DUPRSubmit)) return 'request';
    const isOrganizer =
      this.meet?.userParticipant?.isHost ||
      this.competition?.userParticipant?.isAdmin ||
      this.group?.isUserAdmin;
    return isOrganizer || permissions.includes(UserPermissions.DUPRSubmitAll) ? 'granted' : 'non-admin';
  }

  get canSubmit(): boolean {
    const start = this.activity?.startDateTime;
    return Boolean(start && start < getCurrentTimestamp() && this.selectedMatchIds.size);
  }

  /** Selects every pending match, the first time only. */
  @actionBound preselect(): void {
    this.chosenIds ??= new Set(this.lists.pending.map(({ matchId }) => matchId));
  }

  @actionBound onSelectMatch(matchId: string): void {
    const chosen = new Set(this.chosenIds);
    if (!chosen.delete(matchId)) chosen.add(matchId);
    this.chosenIds = chosen;
  }

  readonly onRecalculateEligibility = async (): Promise<void> => {
    const { ui } = stores.services.app;
    ui.toggleLoader(true);
    this.forcesGeneration = true;
    await this.loader.load();
    ui.toggleLoader(false);
  };

  /** Stays busy through the reload, so that a second tap cannot send the same results again. */
  readonly submit = new AsyncAction(async () => {
    const matchIds = [...this.selectedMatchIds];
    if (matchIds.length) await this.send(matchIds);
    this.showConfirmSubmit = false;
  });

  private async send(matchIds: string[]): Promise<void> {
    const { isSuccess, body } = await stores.services.dupr.submit(matchIds, this.scoringType, this.splitSets);
    if (!isSuccess) return;
    const rows = Array.isArray(body) ? body : [];
    const accepted = rows.filter(({ status }) => status === DUPRIntegrationStatus.Submitted);
    await this.loader.load();
    runInAction(() => {
      this.acceptedIds = [...this.acceptedIds, ...accepted.map(({ match_id }) => match_id)];
      this.result = accepted.length < rows.length ? 'mixed' : 'success';
      this.chosenIds = new Set();
    });
  }

  private async loadActivity(): Promise<APIResponse> {
    const { meets, competitions } = stores.services;
    if (this.context === 'competition') return competitions.competition.loadCompetitionById(this.contextId);
    const response = await meets.loadMeetById(Number(this.contextId), false);
    return response.isSuccess ? meets.matches.loadMeetMatches(Number(this.contextId)) : response;
  }

  /** Keeps whatever arrives, and resolves to the first response that failed. */
  private async load(): Promise<APIResponse> {
    const request = ++this.newestLoad;
    const force = this.forcesGeneration;
    this.forcesGeneration = false;
    const found = await this.loadActivity();
    if (!found.isSuccess) return found;

    const { dupr, groups, statistics } = stores.services;
    // A club that is cached from a list may lack its DUPR link.
    if (this.group && !this.duprClubId) void groups.loadGroupsByIds([this.group.id]);
    const matchIds = this.matches.map(({ matchId }) => matchId);
    const userIds = [...new Set(this.participants.flatMap(({ userId }) => userId ?? []))];
    const [ratings, summaries, eligibility] = await Promise.all([
      userIds.length
        ? dupr.getRatingsByUserIds(userIds)
        : Object.assign(nothingToSend(), { models: [] as DUPRRating[] }),
      statistics.getMatchSummaries(matchIds, force),
      dupr.getEligibility(matchIds),
    ]);
    if (request !== this.newestLoad) return found;

    runInAction(() => {
      if (ratings.models) this.ratings = new Map(ratings.models.map((rating) => [rating.userId, rating]));
      if (summaries.models) this.matchSummaries = inPlayingOrder(summaries.models);
      if (eligibility.models)
        this.eligibility = new Map(eligibility.models.map((record) => [record.matchId, record]));
    });
    return [ratings, summaries, eligibility].find(({ isSuccess }) => !isSuccess) ?? found;
  }
}
